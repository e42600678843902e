import type { Occasion, User } from '../circumstances'

/** What a service keeps of each user apart; it is made when that user first asks. */
export function perUser<T>(create: (user: User) => T) {
  const kept: Partial<Record<User, T>> = {}
  return ({ circumstances: { user } }: Occasion): T => (kept[user] ??= create(user))
}
