/*
 * Shows single components of the new user page in the test host and checks what people would see,
 * open and report. showAlone puts up a component, changeFeed alters its inputs while it stands,
 * and pass lets time go by. What the components ask of the app around them is read back from
 * host.calls and host.reports.
 */
import { expect, it, test, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { changeFeed, opened, pass, reported, showAlone } from '@/tools/checks/fixtures/feed'
import { shown, viewOf } from '@/tools/checks/fixtures/feed'
import { loadServerTime } from '@/vrn-api/app/server-time'
import { STOCK_SERVICE } from '@/vrn-api/constants/settings'
import CommonCountDowntime from './common-count-downtime.vue'
import NewUsrFreeLife from './new-usr-free-life.vue'
import NewUsrStory from './new-usr-story.vue'
import VrnQrcode from './vrn-qrcode.vue'

// From 10:30 to 13:00:05 on the next day are 26 hours, 30 minutes and 5 seconds, or one day and
// 2:30:05. With baseParams the named unit holds the whole span: 26 hours, or 26 * 60 + 30 = 1590
// minutes. A start that is given replaces the present time, while an empty one leaves only the
// units. The last case mixes seconds and milliseconds, 3600 seconds apart.
it.each([
  [{}, '01天02小时30分'],
  [{ showType: '0' }, '01天'],
  [{ showType: '3' }, '01天02小时30分05秒'],
  [{ showType: '3', baseParams: 'hour' }, '01天26小时30分05秒'],
  [{ showType: '4', baseParams: 'hour' }, '26:30:05'],
  [{ showType: '4', baseParams: 'min' }, '26:1590:05'],
  [{ endTime: '2026-12-25 10:00:00' }, '00天00小时00分'],
  [{ endTime: '' }, '天小时分'],
  [{ startTime: '' }, '天小时分'],
  [{ startTime: '2026-12-26 10:00:00' }, '00天03小时00分'],
  [{ startTime: '20261226', startTimeFormat: '%Y%M%d' }, '00天13小时00分'],
  [{ startTime: 1798171200, endTime: '1798174800000' }, '00天01小时00分'],
])('a countdown with %j begins at %s', async (inputs, text) => {
  host.choose({ time: '2026-12-25T10:30' })
  await loadServerTime(false)
  await showAlone(CommonCountDowntime, { endTime: '2026-12-26 13:00:05', ...inputs })
  expect(host.text()).toBe(text)
  // The cn form must read alike once its line breaks are taken out.
  await showAlone(CommonCountDowntime, { endTime: '2026-12-26 13:00:05', ...inputs, cn: true })
  expect(host.text().replaceAll('\n', '')).toBe(text)
})

it('a countdown tells once that it has started, and that it is over', async () => {
  const told = vi.fn()
  const callbacks = { startCallBk: () => told('start'), endCallBk: () => told('end') }
  const endTime = '2024-01-01 10:00:03'
  await showAlone(CommonCountDowntime, { ...callbacks, endTime, startTime: '', showType: '4' })
  expect(told).not.toHaveBeenCalled()
  // Only now is there a start, three seconds before the end, so the start is told here and not at
  // the first showing.
  await changeFeed({ ...callbacks, endTime, startTime: '2024-01-01 10:00:00', showType: '4' })
  expect(told.mock.calls).toEqual([['start']])
  expect(host.text()).toBe('00:00:03')
  await pass(2000)
  // Whoever names the time as it goes on doesn't count twice.
  await changeFeed({ startTime: '2024-01-01 10:00:02' })
  expect(host.text()).toBe('00:00:01')
  // One second is left, so the end falls within this wait; the rest of it would reveal a second
  // call.
  await pass(3000)
  expect(told.mock.calls).toEqual([['start'], ['end']])
})

const LABELLED = { display_common_data: '{"label_txt":"新人"}', jump_info: { url: '/a/b' } }

// Nothing placed and unreadable JSON both fall back to the built-in link without a label.
it.each([
  [undefined, [], '/mb/v4/life/invest_list.shtml'],
  [{ display_common_data: '{' }, [], '/mb/v4/life/invest_list.shtml'],
  [LABELLED, ['新人'], '/a/b'],
])('the first life service is placed as %j', async (placed, labels, link) => {
  await showAlone(NewUsrFreeLife, { toufangData: { 9: placed } })
  expect(shown().slice(2)).toEqual(['工资理财', ...labels, '还信用卡', '话费充值', '梦想计划'])
  await host.tap(viewOf('index_newuser_index.new_user_wbt.service_salary'))
  await host.tap(viewOf('index_newuser_index.new_user_wbt.service_phone'))
  const links = [link, '/mb/v4/life/phone/phone_list.shtml']
  expect(opened()).toEqual(links.map((each) => expect.stringContaining(each)))
  await pass(1500)
})

test("a long press on the messenger's code opens the account's article there", async () => {
  await showAlone(VrnQrcode, {})
  await host.fire(viewOf('public.qrcode.codepic').children[0], 'longclick')
  // If the messenger was never opened, find gives undefined and taking it apart fails the test.
  const [, program] = host.calls.find(([name]) => name === 'yg.openMiniAppInYaxle')!
  // The article's address is encoded, so that it stays a single parameter of the page's path.
  expect(program.pagePath).toMatch(/^\/pages\/webview\/index2\?url=https%3A%2F%2F/)
  expect(host.reports.filter(([text]) => /^long_tap.*codepic$/.test(text))).toHaveLength(1)
})

test('the story opens the stock service', async () => {
  await showAlone(NewUsrStory, {})
  await host.tap(viewOf('index_newuser_index.new_user_wbt.story'))
  // toMatchObject also compares the length of arrays, so a second opening would fail.
  const programs = host.calls.filter(([name]) => name === 'yg.openMiniApp').map(([, each]) => each)
  expect(programs).toMatchObject([{ appId: STOCK_SERVICE.appId }])
  expect(reported('click', 'index_newuser_index.new_user_wbt.story')).toHaveLength(1)
})
