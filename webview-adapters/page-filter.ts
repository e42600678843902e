/** Which pages a script runs on: their address holds one of `urls` (whitelist) or none (blacklist). */
export interface PageFilter {
  mode: 'whitelist' | 'blacklist' | 'disabled'
  urls: string[]
}

export function admits({ mode, urls }: PageFilter, url: string): boolean {
  if (mode === 'disabled') return true
  const listed = urls.some((part) => url.includes(part))
  return listed === (mode === 'whitelist')
}
