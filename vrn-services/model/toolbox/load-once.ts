import { createLoad } from '@/vrn-api/utils/loads'

/** For what a page loads once: each call asks for it until an answer has come. */
export function loadOnce<Answer>(
  ask: () => Promise<Answer | undefined>,
  take: (answer: Answer) => void,
) {
  const { load } = createLoad(ask)
  let isLoaded = false

  return async () => {
    const answer = isLoaded ? undefined : await load()
    if (!answer) return
    isLoaded = true
    take(answer)
  }
}
