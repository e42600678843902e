const WINDOW = 20000
const MOST = 10

/** By the address that the page called. */
const windows = new Map<string, { start: number; count: number }>()

/** However long the logins take, one call is not sent again more often than this. */
export const MOST_RESENDS = 10

/** Counts the logins that an address has cost. False when another one won't help either. */
export function takeRetry(url: string): boolean {
  const now = Date.now()
  const last = windows.get(url)
  const { start, count } = last && now - last.start <= WINDOW ? last : { start: now, count: 0 }
  windows.set(url, { start, count: count + 1 })
  return count < MOST
}

export const clearRetry = (url: string) => void windows.delete(url)
