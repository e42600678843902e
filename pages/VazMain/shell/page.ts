import { pageLife } from '@/vrn-api/common/page-life'

/** The path of this bundle's one page. */
export const PAGE_PATH = '/pages/vaz/main/index'

/** The page stack, as the library looks for the current page. */
export const getCurrentPages = () => [{ route: PAGE_PATH }]

/** What was asked once holds until the page begins anew, perhaps for somebody else. */
export function onceALife<Answer>(ask: () => Promise<Answer>) {
  let life: number | undefined
  let answer: Promise<Answer>
  return () => {
    if (life !== pageLife.value) answer = ask()
    life = pageLife.value
    return answer
  }
}
