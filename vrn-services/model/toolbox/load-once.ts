import { createLoad } from '@/vrn-api/utils/loads'

/**
 * For what a page loads once: each call asks for it until a good answer has come. One that isn't
 * good is taken, too, while there is no other.
 */
export function loadOnce<Answer>(
  ask: () => Promise<Answer>,
  take: (answer: NonNullable<Answer>) => void,
  isGood: (answer: Answer) => unknown = Boolean,
) {
  const { load } = createLoad(ask, isGood)
  let isLoaded = false

  return async () => {
    if (isLoaded) return
    const answer = await load()
    if (!answer || (isLoaded && !isGood(answer))) return
    isLoaded ||= Boolean(isGood(answer))
    take(answer)
  }
}
