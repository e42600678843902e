import { shallowReactive, shallowRef, watch } from 'vue'
import { appErrorHandler } from '@/vrn-api/base/error-handler'

/**
 * What a card has asked for its placement, filled by `load` answer after answer. Every placement
 * starts with an empty record of its own, so a late answer for an earlier one is never shown.
 */
export function useAnswers<Answers extends object>(
  placement: () => unknown,
  load: (answers: Partial<Answers>) => Promise<void>,
) {
  const current = shallowRef<Partial<Answers>>({})
  watch(
    placement,
    () => {
      const answers = shallowReactive({}) as Partial<Answers>
      current.value = answers
      load(answers).catch(appErrorHandler)
    },
    { immediate: true },
  )
  return current
}
