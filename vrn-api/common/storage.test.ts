import { afterEach, describe, expect, it, vi } from 'vitest'

afterEach(() => vi.useRealTimers())

describe.each(['ios', 'android'] as const)('storage on %s', (platform) => {
  async function startHost() {
    vi.resetModules()
    const { host } = await import(`../../host/test/${platform}.ts`)
    host.reset()
  }

  /** A new bundle in the same host. */
  async function startPage() {
    vi.resetModules()
    const [local, session, cache] = await Promise.all([
      import('./local-storage'),
      import('./session-storage'),
      import('./timed-cache'),
    ])
    return { ...local, ...session, ...cache }
  }

  it('keeps values from one page to the next', async () => {
    await startHost()
    const values = { record: { list: [1, { a: '基金' }] }, text: 'a', zero: 0 }
    const before = await startPage()
    for (const [key, value] of Object.entries(values)) before.localStorageAlias.setItem(key, value)
    before.localStorageAlias.setItemAsync('later', ['b'])
    before.sessionStorageAlias.setItem('page', 1)
    before.sessionStorageAlias.setItem('vrnSessionStorageOfBaseData1314', { vrnfrom: 'push' })

    const { localStorageAlias, sessionStorageAlias } = await startPage()
    for (const [key, value] of Object.entries(values)) {
      expect(localStorageAlias.getItem(key)).toEqual(value)
    }
    expect(localStorageAlias.getItem('later')).toEqual(['b'])
    expect(sessionStorageAlias.getItem('page')).toBe('')
    expect(sessionStorageAlias.getItem('vrnSessionStorageOfBaseData1314')).toEqual({
      vrnfrom: 'push',
    })

    localStorageAlias.removeItem('text')
    expect(localStorageAlias.getItem('text')).toBe('')
  })

  it('forgets what is past its lifetime', async () => {
    await startHost()
    vi.useFakeTimers({ toFake: ['Date'] })
    const { createLocalCacheStore, getCache, setCache } = await startPage()
    const store = createLocalCacheStore(1000)
    store.setItem('fund', { code: 1 })
    setCache('rate', 3)

    vi.setSystemTime(Date.now() + 1000)
    expect(store.getItem('fund')).toEqual({ code: 1 })
    expect(getCache('rate', 999)).toBeNull()

    vi.setSystemTime(Date.now() + 1)
    expect(store.getItem('fund')).toBeNull()
  })
})

it('goes on without a host that stores anything', async () => {
  vi.resetModules()
  const { host } = await import('@/host/test/ios')
  host.lack('yg.getStorageSync')
  host.answer('yg.setStorageSync', () => {
    throw new Error('disk full')
  })
  const error = vi.spyOn(console, 'error').mockReturnValue()
  const { localStorageAlias } = await import('./local-storage')
  localStorageAlias.setItem('a', 1)
  expect(localStorageAlias.getItem('a')).toBe('')
  expect(error).toHaveBeenCalledOnce()
  error.mockRestore()
})
