/** Beside these the options of a page-model call may hold `success`, which the call itself runs. */
export interface Callbacks {
  fail?: (error: unknown) => void
  /** Always comes last. */
  complete?: () => void
}

/** An error of the caller's `success` counts as a failure of the call. */
export async function withCallbacks({ fail, complete }: Callbacks, run: () => unknown) {
  try {
    await run()
  } catch (error) {
    fail?.(error)
  } finally {
    complete?.()
  }
}
