/** Takes what components throw, and what promises that nobody awaits reject with. */
export function handleError(error: unknown) {
  console.error(error)
}
