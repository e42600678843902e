// What a page keeps about a person belongs to one account. Nobody else must ever see it.
import { shallowRef, watch } from 'vue'

/**
 * The `vruin` of the login that the page has taken over last, and empty for a visitor; undefined
 * until the host has told. A login that expires leaves it: most likely the same person is back in a
 * moment.
 */
export const currentAccount = shallowRef<string>()

/**
 * Whose that is which a page begins to keep now: the first account that is known. A hidden page is
 * still the former person's when `currentAccount` already names the next one.
 */
export function followOwner() {
  const owner = shallowRef<string>()
  watch(currentAccount, (account) => (owner.value ||= account), { immediate: true, flush: 'sync' })
  return owner
}

/** Whether what was saved with this `vruin` may be taken back. Older versions saved none. */
export const isOwnAccount = (savedFor: unknown) =>
  Boolean(currentAccount.value) && (!savedFor || savedFor === currentAccount.value)
