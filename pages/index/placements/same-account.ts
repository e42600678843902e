import { currentAccount } from '@/vrn-api/common/account'

/** The answer, unless the page has taken over another person's login while it was under way. */
export async function forSameAccount<Answer>(asked: Promise<Answer>) {
  const askedFor = currentAccount.value
  const answer = await asked
  return !askedFor || askedFor === currentAccount.value ? answer : undefined
}
