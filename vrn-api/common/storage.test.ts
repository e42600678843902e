/*
 * Runs the storage modules against a simulated host, once per platform, to show what outlives a
 * page and what the host is handed. A test first calls startHost, then startPage for each page it
 * needs: the host stays while the page's modules load anew, so a second page sees just what the
 * first one left with the host. The last test does without these helpers and has the host's
 * storage fail.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'

// Otherwise a faked clock or a spied method would carry over into the next test.
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/**
 * Session storage hands only this key to the host; under another one the value would end with the
 * bundle.
 */
const SHARED = 'vrnSessionStorageOfBaseData1314'
const map = (record: object) => new Map(Object.entries(record))

/** What reading, writing and removing the value 1 under "a" hands to the host. */
const CALL_FORMS = {
  ios: ['a', { key: 'a', data: 1 }, 'a'],
  android: [map({ key: 'a' }), map({ key: 'a', data: '{"data":1}' }), map({ key: 'a' })],
}

describe.each(['ios', 'android'] as const)('storage on %s', (platform) => {
  async function startHost() {
    // Flags such as IS_APP_ANDROID are settled when a module loads, so each platform needs fresh
    // modules.
    vi.resetModules()
    const { host } = await import(`../../host/test/${platform}.ts`)
    host.reset()
  }

  /** A new bundle in the same host. */
  async function startPage() {
    // Empties the maps that modules hold, such as the values of session storage.
    vi.resetModules()
    const [local, session, cache, shared] = await Promise.all([
      import('./local-storage'),
      import('./session-storage'),
      import('./timed-cache'),
      import('./vrn-session'),
    ])
    return { ...local, ...session, ...cache, ...shared }
  }

  it('keeps values from one page to the next', async () => {
    await startHost()
    // The zero makes sure that a falsy value comes back as itself and not as the empty text.
    const values = { record: { list: [1, { a: '基金' }] }, text: 'a', zero: 0 }
    const before = await startPage()
    for (const [key, value] of Object.entries(values)) before.localStorageAlias.setItem(key, value)
    before.localStorageAlias.setItemAsync('later', ['b'])
    before.sessionStorageAlias.setItem('page', 1)
    before.sessionStorageAlias.setItem(SHARED, { vrnfrom: 'push' })

    const { localStorageAlias, sessionStorageAlias } = await startPage()
    for (const [key, value] of Object.entries(values)) {
      expect(localStorageAlias.getItem(key)).toEqual(value)
    }
    expect(await localStorageAlias.getItemAsync('later')).toEqual(['b'])
    expect(await localStorageAlias.getItemAsync('never')).toBe('')
    expect(sessionStorageAlias.getItem('page')).toBe('')
    expect(sessionStorageAlias.getItem(SHARED)).toEqual({ vrnfrom: 'push' })

    localStorageAlias.removeItem('text')
    expect(localStorageAlias.getItem('text')).toBe('')
  })

  it('calls the host in the form that it takes', async () => {
    await startHost()
    const { localStorageAlias } = await startPage()
    const call = vi.fn()
    // One spy stands for all three methods, so its calls stay in the order of read, write, remove.
    const storage = { getStorageSync: call, setStorageSync: call, removeStorageSync: call }
    vi.spyOn(globalThis, 'getTurboModule').mockReturnValue(storage)
    localStorageAlias.getItem('a')
    localStorageAlias.setItem('a', 1)
    localStorageAlias.removeItem('a')
    expect(call.mock.calls.flat()).toEqual(CALL_FORMS[platform])
  })

  it('keeps the other entries of the record that all pages share', async () => {
    await startHost()
    const { vrnSession } = await startPage()
    vrnSession.setItem('tgData', { id: 1 })
    vrnSession.setItem('gzh_id', 'g')
    vrnSession.removeItem('tgData')
    vrnSession.removeItem('never')
    // A removed entry stays as null, while removing one that was never set adds nothing.
    expect((await startPage()).vrnSession.getAll()).toEqual({ tgData: null, gzh_id: 'g' })
  })

  it('forgets what is past its lifetime', async () => {
    await startHost()
    // Only the date is faked, so real timers go on working.
    vi.useFakeTimers({ toFake: ['Date'] })
    const { createLocalCacheStore, getCache, setCache } = await startPage()
    const store = createLocalCacheStore(1000)
    store.setItem('fund', { code: 1 }, 0)
    setCache('rate', 3)

    vi.setSystemTime(Date.now() + 1000)
    // An age equal to the lifetime still counts: 1000 ms is kept, 1001 ms is not.
    expect(store.getItem('fund')).toEqual({ code: 1 })
    // A limit of 0 sets no limit, while 999 is less than the age of 1000.
    expect(getCache('rate', 0)).toBe(3)
    expect(getCache('rate', 999)).toBeNull()

    vi.setSystemTime(Date.now() + 1)
    expect(store.getItem('fund')).toBeNull()
  })

  it('keeps for the next page alone what a clock that was set back knows no age of', async () => {
    await startHost()
    vi.useFakeTimers({ toFake: ['Date'] })
    const { createLocalCacheStore, getCache, setCache } = await startPage()
    const store = createLocalCacheStore()
    store.setItem('fund', { code: 1 })
    setCache('rate', 3, 1000)
    // One day back, so both entries seem to come from the future; the one stored with 1000 is
    // given up.
    vi.setSystemTime(Date.now() - 86400000)
    expect([store.getItem('fund'), getCache('rate')]).toEqual([{ code: 1 }, null])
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
  // The write that throws is logged, while the read that the host lacks just gives the empty text.
  expect(error).toHaveBeenCalledOnce()

  host.answer('yg.setStorage', { retcode: -1, retmsg: 'read only' })
  localStorageAlias.setItemAsync('a', 1)
  // A retcode of -1 is turned into an error and logged; setItemAsync returns no promise, so the
  // test has to poll.
  await vi.waitFor(() => expect(String(error.mock.lastCall)).toContain('read only'))
})
