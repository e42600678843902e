/*
 * Keeps 2000 reactive rows in one shared ref; `changeTexts` rewrites each row's text in place.
 */
import { ref } from 'vue'

const ROWS = 2000

export const rows = ref(
  Array.from({ length: ROWS }, (_, id) => ({
    id,
    text: 'first',
    classes: `row c${100 + (id % 100)} c${300 + (id % 7)}`,
  })),
)

export const changeTexts = (text: string) => {
  for (const row of rows.value) row.text = text
}
