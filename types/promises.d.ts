/**
 * What a function answers that deals with all of its failures itself. Such a promise never
 * rejects, so it is the only kind that the linter lets a caller drop.
 */
type SafePromise<T = void> = Promise<T>
