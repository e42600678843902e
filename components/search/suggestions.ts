import { onBeforeUnmount, onMounted, ref, shallowRef } from 'vue'
import { useLoadUntilAnswered } from '@/vrn-services/model/load-until-answered'

const DEFAULT_SEARCH_TEXT = '海量基金申购费率1折起'

/** In ms. A default text that stood from the start would show for a moment only. */
const PATIENCE = 1000

interface Word {
  sHotWord: string
}

/** What a search bar suggests. `ask` answers nothing when it has failed. */
export function useSuggestions(ask: () => Promise<Word[] | undefined>) {
  const words = shallowRef<Word[]>([])
  /** What the bar says without words. */
  const defaultStr = ref('')
  const showDefault = () => (defaultStr.value = DEFAULT_SEARCH_TEXT)
  let timer: unknown

  onMounted(() => (timer = setTimeout(showDefault, PATIENCE)))
  onBeforeUnmount(() => clearTimeout(timer))

  useLoadUntilAnswered(async () => {
    const found = await ask()
    if (found) words.value = found
    showDefault()
    return found
  })
  return { words, defaultStr }
}
