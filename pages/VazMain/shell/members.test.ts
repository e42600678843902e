// What components can call, and what the page can keep. The page itself uses little of it.
import { expect, it, vi } from 'vitest'
import { calls, choosePage, host, pass, reports, visit } from '@/tools/checks/fixtures/visits'

choosePage(() => import('@/pages/VazMain/main'))

/**
 * Looks the app up at each call, so it has to follow a visit.
 */
const getMembers = () => globalThis.getApp!() as any
/**
 * Reports are pairs of a text and what was told; only the second part is kept.
 */
const told = (operation: string) =>
  host.reports.filter(([text]) => text.startsWith(`Wardel ${operation}:`)).map(([, it]) => it)
const ofServers = () => reports('error: reportfrontendmonitor')

it('tells the servers only of errors of a kind that they know', async () => {
  await visit()
  // The visit may have logged something itself, so only what comes after this count is compared.
  const before = told('infoAll').length
  getMembers().sendError({ logtype: 'warn', desc: 'odd' })
  // The address contains 'webview/pingd', which log() leaves out, so only the first report reaches
  // infoAll.
  getMembers().sendError({ logtype: 'business', logurl: 'https://a/webview/pingd' })
  expect(told('infoAll').slice(before)).toEqual([expect.stringContaining('"desc":"odd"')])
  const { handleError } = await import('./errors')
  handleError(new Error('Network Error'))
  await pass()
  // A network error is told to the monitoring, but handleError returns before sendError, so the
  // servers still have nothing.
  expect([told('error').length, ofServers()]).toEqual([1, []])
  handleError(new Error('broken'))
  await pass()
  expect(ofServers()).toMatchObject([{ e3: 'onerror', e4: 'onerrorvue' }])
})

it('opens mini programs and pages, and says what it lacks', async () => {
  await visit()
  const { navigateTo, openMiniApp, openMiniAppInYaxle } = getMembers()
  const lacking = 'sdkParams has not appid and pagePath.'
  // What is lacking comes back as the resolved value; nothing is thrown.
  expect(await openMiniApp({ appId: 'a' })).toBe(lacking)
  expect(await openMiniAppInYaxle({ pagePath: 'p' })).toBe(lacking)
  expect(await navigateTo('')).toBe('url is none.')
  // The router swallows this rejection, so 'dravo-navigateTo' is still among the events below.
  host.answer('yg.navigateTo', () => Promise.reject(new Error('busy')))
  await openMiniApp({ appId: 'a', pagePath: 'p', more: 1 })
  await openMiniAppInYaxle({ appId: 'a', pagePath: 'p' })
  await navigateTo('https://a')
  // The first method passes on only the two fields it knows and drops 'more'. The second passes on
  // all it was given and adds the path under its other spelling.
  expect(calls('yg.openMiniApp')).toEqual([[{ appId: 'a', pagePath: 'p' }]])
  expect(calls('yg.openMiniAppInYaxle')).toEqual([[{ appId: 'a', pagePath: 'p', paegPath: 'p' }]])
  expect(told('reportEvent').map(({ name }) => name)).toEqual([
    'dravo-openMiniApp',
    'dravo-openMiniAppInYaxle',
    'dravo-navigateTo',
  ])
})

// A bare path gets the usual domain, and a named domain gets https in front. An address with a
// scheme stays as it is: the pattern looks only at the start, so the 'https' in its path doesn't
// matter.
it.each([
  [{ link: '/x' }, 'https://www.kelmorawm.example.com/x'],
  [{ link: '/x', 'link-domain': 'a.example.com' }, 'https://a.example.com/x'],
  [{ link: 'http://a.example.com/https' }, 'http://a.example.com/https'],
])('follows the link %j after the own handler of its element', async (attributes, url) => {
  await visit()
  const all: Record<string, string> = { ...attributes, stat: 'a.b.c', stat_conf: '{"v1":1}' }
  // The handler asks for names with 'data-' in front, the table has them without.
  const currentTarget = { getAttribute: (name: string) => all[name.replace('data-', '')] }
  expect(getMembers().proxyEventHandler({ currentTarget }, () => 'own')).toBe('own')
  // The click and the navigation are not awaited by the handler, so they need this time to arrive.
  await pass()
  expect(calls('yg.navigateTo')).toEqual([[{ url }]])
  expect(reports('click: a.b.c')).toMatchObject([{ v1: 1 }])
})

it('writes forms in brackets, and a call may do without the login', async () => {
  await visit()
  const { request } = getMembers()
  // The code that can mean an expired login. With skipLogin it reaches the caller as it is, and no
  // login is asked for.
  host.server.services['/x.fcgi'] = () => ({ retcode: '100001' })
  const before = calls('yg.login').length
  const answer = await request('/x.fcgi', { a: { b: [1, '中'] } }, { skipLogin: true })
  expect(answer).toMatchObject({ retcode: '100001' })
  const { searchParams } = new URL(host.requests.at(-1)!.url)
  // Each level of the form adds a bracket, so the first item of b in a is 'a[b][0]'. Reading
  // through searchParams undoes the encoding of '中'.
  expect(Object.fromEntries(searchParams)).toMatchObject({ 'a[b][0]': '1', 'a[b][1]': '中' })
  expect(calls('yg.login')).toHaveLength(before)
})

// The same code is handed through for the first two addresses. For the third it leads to one
// login, and the answer in the end has no code.
it.each([
  ['/x.do', '100001', 0],
  ['/fbp/cont/v1/x', '100001', 0],
  ['/fbp/act/v1/x', undefined, 1],
])('takes from an answer of %s whether the login has expired', async (url, retcode, logins) => {
  await visit()
  host.server.services[url] = () => ({ retcode: '100001' })
  const before = calls('yg.login').length
  expect((await getMembers().request(url)).retcode).toBe(retcode)
  expect(calls('yg.login')).toHaveLength(before + logins)
})

it('sends a beacon to the server that its sender names', async () => {
  await visit()
  const { browQvs, clickQvs } = getMembers()
  // The spy only listens; the calls still go through.
  const fetched = vi.spyOn(globalThis, 'fetch')
  // Awaiting each beacon in turn makes the order of the hosts certain. The second names none and
  // goes to the usual one.
  await clickQvs('a.b.c', {}, { host: 'beacons.example.com' })
  await browQvs('a.b.c')
  const hosts = fetched.mock.calls.map(([url]) => new URL(String(url)).host)
  expect(hosts).toEqual(['beacons.example.com', 'www.kelmorawm.example.com'])
})

it('shows a toast, the later one in place of the earlier', async () => {
  await visit()
  const { EventBus } = await import('@/renderer')
  EventBus.$emit('showToast', { txt: '一' })
  // The first toast is still there after 2999 ms. The second, with a delay of 100, is there at 99
  // ms and gone at 100.
  await pass(2999)
  expect(host.text()).toContain('一')
  EventBus.$emit('showToast', { txt: '二', delay: 100 })
  await pass(99)
  expect(host.find('二').parent!.props.style).toMatchObject({ top: 386, left: 103 })
  await pass(1)
  expect(host.findAll('二')).toEqual([])
})

it('shows a popup window, and forgets who listened to it', async () => {
  await visit()
  host.answer('yg.showPopupWindow', { retcode: 0, data: 7 })
  const shown: unknown[] = []
  const service = getMembers().popupWindow()
  service.onPopupWindowShowSuccess((request: unknown) => shown.push(request))
  // The host's number 7 comes back as a text.
  expect(await service.popup({ image: 'a.png', hotId: 1 })).toBe('7')
  // The second popup still reaches the host, hence two calls, but the listener has heard only of
  // the first.
  service.clearPopupWindowHook()
  await service.popup({ image: 'a.png', hotId: 1 })
  expect([shown.length, calls('yg.showPopupWindow').length]).toEqual([1, 2])
})
