import { shallowReactive, shallowRef, watch } from 'vue'
import { useLoadUntilAnswered } from '@/vrn-services/model/load-until-answered'

/**
 * What a card has asked for its placement, filled by `load` answer after answer. One that answers
 * false lacks something still, and is called again when people come back. Every placement starts
 * with an empty record of its own, so a late answer for an earlier one is never shown.
 */
export function useAnswers<Answers extends object>(
  placement: () => unknown,
  load: (answers: Partial<Answers>) => Promise<boolean>,
) {
  const begin = () => shallowReactive({}) as Partial<Answers>
  const current = shallowRef(begin())
  const loadAgain = useLoadUntilAnswered(() => load(current.value))
  watch(placement, () => {
    current.value = begin()
    loadAgain()
  })
  return current
}
