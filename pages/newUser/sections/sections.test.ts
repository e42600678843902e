import { expect, it, test, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { changeFeed, opened, pass, reported, showAlone } from '@/tools/checks/fixtures/feed'
import { shown, viewOf } from '@/tools/checks/fixtures/feed'
import { STOCK_SERVICE } from '@/vrn-api/constants/settings'
import CommonCountDowntime from './common-count-downtime.vue'
import NewUsrFreeLife from './new-usr-free-life.vue'
import NewUsrStory from './new-usr-story.vue'
import VrnQrcode from './vrn-qrcode.vue'

const START = '2024-01-01 10:00:00'
const END = '2024-01-02 12:30:05'

const showCountdown = (inputs: object) =>
  showAlone(CommonCountDowntime, { startTime: START, endTime: END, ...inputs })

it.each([
  [{}, '01天02小时30分'],
  [{ showType: '0' }, '01天'],
  [{ showType: '3' }, '01天02小时30分05秒'],
  [{ showType: '3', baseParams: 'hour' }, '01天26小时30分05秒'],
  [{ showType: '4', baseParams: 'hour' }, '26:30:05'],
  [{ showType: '4', baseParams: 'min' }, '26:1590:05'],
  [{ showType: '4', startTime: 1704074400, endTime: 1704074465000 }, '00:01:05'],
  [{ showType: '4', startTime: '20240101', startTimeFormat: '%Y%M%d' }, '12:30:05'],
  [{ endTime: '' }, '天小时分'],
])('a countdown with %j begins at %s', async (inputs, text) => {
  await showCountdown(inputs)
  expect(host.text()).toBe(text)
  await showCountdown({ ...inputs, cn: true })
  expect(host.text().replaceAll('\n', '')).toBe(text)
})

test('a countdown waits for both times, tells of its start and its end, and keeps the last figure', async () => {
  const [startCallBk, endCallBk] = [vi.fn(), vi.fn()]
  const calls = () => [startCallBk, endCallBk].map(({ mock }) => mock.calls.length)
  await showCountdown({ endTime: '', showType: '3', startCallBk, endCallBk })
  expect(calls()).toEqual([0, 0])
  await changeFeed({ endTime: '2024-01-01 10:00:03' })
  const seconds = []
  for (let second = 0; second < 4; second++) {
    seconds.push(host.text().slice(-3, -1), ...calls())
    await pass(1000)
  }
  expect(seconds).toEqual(['03', 1, 0, '02', 1, 0, '01', 1, 0, '01', 1, 1])
})

const LABELLED = { display_common_data: '{"label_txt":"新人"}', jump_info: { url: '/a/b' } }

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
  const [, program] = host.calls.find(([name]) => name === 'yg.openMiniAppInYaxle')!
  expect(program.pagePath).toMatch(/^\/pages\/webview\/index2\?url=https%3A%2F%2F/)
  expect(host.reports.filter(([text]) => /^long_tap.*codepic$/.test(text))).toHaveLength(1)
})

test('the story opens the stock service', async () => {
  await showAlone(NewUsrStory, {})
  await host.tap(viewOf('index_newuser_index.new_user_wbt.story'))
  const programs = host.calls.filter(([name]) => name === 'yg.openMiniApp').map(([, each]) => each)
  expect(programs).toMatchObject([{ appId: STOCK_SERVICE.appId }])
  expect(reported('click', 'index_newuser_index.new_user_wbt.story')).toHaveLength(1)
})
