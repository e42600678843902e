import { pageLife } from '@/vrn-api/common/page-life'
import { createLoad } from '@/vrn-api/utils/loads'

/**
 * For calls that leave together while their answers are applied one after the other: a step asks at
 * once, and applies when the one before it has ended. `apply` gets nothing when the call has failed,
 * or when a newer answer has been applied.
 */
export function createStep<Answer>(
  ask: () => Promise<Answer | undefined>,
  apply: (answer?: Answer) => void,
) {
  const life = pageLife.value
  const { load } = createLoad(async (before: Promise<unknown>) => {
    const [answer] = await Promise.all([ask(), before])
    return answer
  })

  return async (before: Promise<unknown>) => {
    const answer = await load(before)
    // The page may have begun anew since the answer came.
    if (life === pageLife.value) apply(answer)
  }
}
