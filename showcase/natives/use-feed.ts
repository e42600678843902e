import { ref } from 'vue'

const PAGE = 20
/** As long as a slow server takes, so that there is time to see the wait. */
const DELAY = 1000

const answer = () => new Promise<void>((resolve) => setTimeout(resolve, DELAY))

const count = (from: number) => Array.from({ length: PAGE }, (_, index) => from + index)

/** Numbered rows that grow at both ends. */
export function useFeed() {
  const rows = ref(count(1))
  return {
    rows,
    async loadNewer() {
      await answer()
      rows.value.unshift(rows.value.length + 1)
    },
    async loadOlder() {
      await answer()
      rows.value.push(...count(rows.value.length + 1))
    },
  }
}
