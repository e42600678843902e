/**
 * Orders the loads of one thing that a page loads again and again. An answer counts unless a newer
 * load has already brought one. One that isn't good says only that its load has failed; it counts
 * while no newer load has begun.
 */
export function createLoad<Args extends unknown[], Answer>(
  ask: (...args: Args) => Promise<Answer>,
  isGood: (answer: Answer) => unknown = Boolean,
) {
  let begun = 0
  let answered = 0
  let changes = 0

  async function follow(number: number, args: Args): Promise<Answer | undefined> {
    const knownChanges = changes
    let answer: Answer
    try {
      answer = await ask(...args)
    } catch (error) {
      if (number === begun) throw error
      return undefined
    }
    if (!isGood(answer)) return number === begun ? answer : undefined
    if (number < answered) return undefined
    // Nothing tells which of the two the servers took first. It is asked again, in its old place.
    if (knownChanges !== changes) return follow(number, args)
    answered = number
    return answer
  }

  return {
    /** Answers nothing when the answer, or the failure, doesn't count. */
    load: (...args: Args) => follow(++begun, args),
    /** The person has changed the thing, and the servers have agreed: what is under way is asked again. */
    noteChange() {
      changes++
    },
  }
}

/** For what is loaded once: each call asks for it until an answer has come, which `take` gets. */
export function loadOnce<Answer>(
  ask: () => Promise<Answer>,
  take?: (answer: NonNullable<Answer>) => void,
) {
  const { load } = createLoad(ask)
  let isLoaded = false

  return async () => {
    const answer = isLoaded ? undefined : await load()
    if (!answer) return
    isLoaded = true
    take?.(answer)
  }
}
