// The built page as the host, the monitoring and the servers hear it.
import { expect, it, vi } from 'vitest'
import { chooseBuiltPage } from '@/tools/checks/fixtures/built-page'
import {
  BANNER,
  calls,
  CATALOGUE,
  host,
  pass,
  reports,
  revisit,
  sent,
  serve,
  tap,
  visit,
  type Visit,
} from '@/tools/checks/fixtures/toolbox'

// Awaited at the top level, so the built page is chosen before the tests below are registered.
await chooseBuiltPage('VazMain')

/**
 * Any request whose address contains the method's name counts.
 */
const requestsOf = (method: string) => host.requests.filter(({ url }) => url.includes(method))
const told = (operation: string) =>
  host.reports.filter(([text]) => text.startsWith(`Wardel ${operation}:`)).map(([, it]) => it)
/**
 * Well beyond the two seconds that browRun waits before it measures.
 */
const settle = () => pass(5000)

it.each(['2.0.0', '3.6.0'])('registers by one name on host %s', async (hostVersion) => {
  await visit({ hostVersion })
  expect(calls('register.regist')).toEqual([['Demo']])
})

it('is as large on a wide screen as on any other', async () => {
  const size = { width: 430, height: 932, statusBarHeight: 59 }
  // The title keeps its size of 24 although the window is 430 wide.
  await visit({ window: size, screen: { ...size, scale: 3 } } as Visit)
  expect(host.find('理财工具箱').props.style.fontSize).toBe(24)
})

it('asks for what visitors may see without login data', async () => {
  await visit({ user: 'visitor' })
  await settle()
  // Takes the first banner request. Neither its cookie nor its body may carry anything of a login.
  const [{ body, headers }] = requestsOf(BANNER)
  expect([headers.cookie, JSON.parse(body).g_tk]).toEqual([undefined, undefined])
  expect(told('info')).toEqual([])
})

it('writes its host calls as addresses where the host wants that, and works as elsewhere', async () => {
  await visit({ startParams: { nativeType: 'zentra' } })
  await settle()
  // Each call has its address as the argument, and flattening gives one list of them. Parameters
  // stand in the address as encoded JSON; a call without any has no query.
  const addresses = calls('yg.callNative').flat()
  expect(addresses).toContain(
    'vrnbridge://yg/getStorage?params=%7B%22key%22%3A%22vrn_login_info%22%7D',
  )
  expect(addresses).toContain('vrnbridge://yg/getSystemInfo')
  expect(sent(CATALOGUE)).toHaveLength(1)
  // The first two parts are the defaults for the missing sign and isForce.
  expect(told('setConfig')[0]).toMatchObject({ ext1: 'none-false-zentra' })
  await tap('北向资金')
  expect(calls('yg.callNative').flat().at(-1)).toMatch(/^vrnbridge:\/\/yg\/openMiniApp\?params=/)
  // The tap must not also call the host in the direct way.
  expect(host.calls.map(([name]) => name)).not.toContain('yg.openMiniApp')
})

it('numbers its beacons by the starts of the page, and counts them', async () => {
  await visit()
  await settle()
  await tap('北向资金')
  const clicks = reports('click: app_native.tools_box.list_type_area')
  expect(clicks).toMatchObject([
    { v1: '看行情', v2: '北向资金', fpath: '/app/vrn/pages/vaz/main/index', ffrom: 'app_vrn' },
  ])
  // Reports without a fidx are passed over.
  const indices = () => reports('').flatMap(({ fidx }) => fidx ?? [])
  // The second half must run without a gap: the third beacon, at index 2, is '10001.10003'.
  expect(indices()).toEqual(indices().map((_, index) => `10001.${10001 + index}`))
  // Kept to show that the next start continues the same visit.
  const { fsskey } = clicks[0]

  await revisit()
  await settle()
  // One more start adds one step, so each beacon since then begins with 10002.
  expect(new Set(indices().map((index) => index.split('.')[0]))).toEqual(new Set(['10002']))
  expect(reports('page_show')).toMatchObject([{ fsskey, evt: 'brow', evt_p: 'onvision' }])
})

// The stored step 10007 makes this start 10008, while the beacons still count from 10001. An empty
// path has no last step, so isWhole turns it down and the steps begin at 10001.
it.each([
  ['is continued', { key: 'k', path: [{ index: 10007, time: 0 }] }, 'k', '10008.10001'],
  ['is begun anew when it has no step', { key: 'k', path: [] }, expect.any(String), '10001.10001'],
])('a stored visit %s', async (_, v, fsskey, fidx) => {
  const stored = { 'BI-userPath-report': { v }, stat_data: 'a|b', VRN_USER_TYPE: 'is_vrn_user' }
  await visit({
    prepare() {
      // Written before the page starts, since the visit and the channel are each read once per
      // page life. The store expects its values wrapped in 'data'.
      for (const [key, data] of Object.entries(stored)) {
        host.store.set(key, JSON.stringify({ data }))
      }
    },
  })
  const [first] = reports('discuss_button')
  // 'a|b' has no third part, so fch_o is empty.
  expect(first).toMatchObject({ fsskey, fidx, fch_fm: 'a', fch_i: 'b', fch_o: '', fuser_type: '2' })
})

it('reports what comes into view, at most eight at a time', async () => {
  await visit()
  await pass(2000)
  const frame = { x: 0, y: 100, width: 50, height: 50 }
  // All views that listen for their layout get the same frame, so they come into view together.
  for (const view of host.findAll(({ events }) => events.has('layout'))) {
    await host.layout(view, frame)
  }
  await pass(2000)
  // The page's own two are out by then.
  const seen = () => reports('').filter(({ evt_p }) => evt_p === 'onvision').length
  const counts = []
  // Four samples, half a second apart; the set below drops the repeats.
  for (let time = 0; time < 2000; time += 500) {
    await pass(500)
    counts.push(seen())
  }
  // Two of the page's own and a first batch of eight make 10, and the remaining two make 12.
  expect([...new Set(counts)]).toEqual([10, 12])
})

it('asks for a new login once, and goes on with that', async () => {
  // Keeps the console quiet and records it, for the search for keys at the end.
  const lines = (['log', 'info', 'warn', 'error'] as const).map((name) =>
    vi.spyOn(console, name).mockReturnValue(),
  )
  const keys: string[] = []
  await visit({
    platform: 'android',
    prepare() {
      // The key from before the new login; the one from after it is added below.
      keys.push(JSON.parse(host.store.get('vrn_login_info') as string).vrskey)
      serve(CATALOGUE, () => ({ retcode: '61621039' }))
    },
  })
  await settle()
  expect(calls('yg.login')).toEqual([[{ msg: '你的设备登录状态已失效，请重新登录。' }]])
  // The refused catalogue is not asked for again in this start.
  expect(sent(CATALOGUE)).toHaveLength(1)
  keys.push(JSON.parse(host.store.get('vrn_login_info') as string).vrskey)
  // In the order of the keys: the catalogue went out with the old one, the banner with the new.
  const cookies = [CATALOGUE, BANNER].map((method) => requestsOf(method)[0].headers.cookie)
  expect(cookies).toEqual(keys.map((key) => expect.stringContaining(`vrskey=${key};`)))
  expect(cookies[1]).not.toContain('page_url')

  // Neither key may show up in what the console or the monitoring has heard.
  const heard = JSON.stringify([lines.map(({ mock }) => mock.calls), host.reports])
  for (const key of keys) expect(heard).not.toContain(key)
})

it('tells the monitoring, the servers and the log what nobody caught', async () => {
  await visit({ platform: 'android' })
  // Emits the two events that followUncaughtErrors listens to.
  host.globals.Dravo.emit('uncaughtException', new Error('broken'))
  host.globals.Dravo.emit('unhandledRejection', new Error('refused'))
  await pass()
  expect(told('reportEvent')).toMatchObject([
    { name: 'uncaughtException', ext3: expect.stringContaining('broken') },
    { name: 'unhandledRejection', ext3: '{"reason":"refused"}' },
  ])
  // Here e3 is the kind of the report and e4 its code; for a rejection both are the same.
  expect(reports('error: reportfrontendmonitor')).toMatchObject([
    { e3: 'unknowerror', e4: 'uncaughtException', service: '/pages/vaz/main/index' },
    { e3: 'unhandledrejection', e4: 'unhandledrejection' },
  ])
  // Only Android gets these copies, which is why the visit names that platform.
  expect(calls('ConsoleModule.error')).toEqual([
    [expect.stringMatching(/^vrndravo>> uncaughtException .*broken/)],
    ['vrndravo>> unhandledRejection {"reason":"refused"}'],
  ])
})

it('keeps the Android back key from leaving', async () => {
  await visit({ platform: 'android' })
  await host.appEvent('hardwareBackPress')
  // The page takes the key press itself, so the host's own way back is not called.
  expect(calls('DeviceEventModule.invokeDefaultBackPressHandler')).toEqual([])
})
