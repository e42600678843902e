import { beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { GRAY_GROUP } from '../constants/settings'

const GRAY_FILE = '/resources/vtools/gray_test_config_utf8.js'
const SUFFIX = '@pay.yaxle.example.com'

let gray: typeof import('./gray-release')

beforeEach(async () => {
  host.reset()
  for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockReturnValue()
  vi.resetModules()
  gray = await import('./gray-release')
})

it.each([
  ['a status', () => new Response('', { status: 500 })],
  ['a page of errors', () => '<html>busy</html>'],
  ['a code', () => ({ retcode: '5' })],
])('counts a file that failed with %s as "no", and asks for it again', async (_, failure) => {
  host.server.services[GRAY_FILE] = failure
  expect(await gray.isGray('70')).toBe(false)
  host.server.services[GRAY_FILE] = () => [null, { white_list_business_type: '70', is_all: '1' }]
  expect(await gray.isGray('70')).toBe(true)
  expect(await gray.isGray('87')).toBe(false)
  expect(await gray.isGrayBatch(['70'])).toEqual({ 70: true })
  expect(host.requests).toHaveLength(2)

  const { pageLife } = await import('../common/page-life')
  pageLife.value++
  host.server.services[GRAY_FILE] = () => []
  expect(await gray.isGray('70')).toBe(false)
})

it.each([
  ['everybody', { is_all: 1 }, true],
  ['nobody', { white_list: null }, false],
  ['an account by name', { white_list: ['1002a4'] }, true],
  ['the built-in group', { is_group: '1' }, false],
  ['an even last character', { shouldcatchE: '02468' }, true],
  ['the same without quotes', { shouldcatchE: 2468 }, true],
  ['the same as a list without quotes', { shouldcatchE: [2, 4] }, true],
  ['that and the one before', { shouldcatchE: '02468', shouldcatch2E: 'a' }, true],
  ['another one before', { shouldcatchE: '02468', shouldcatch2E: 'b' }, false],
])('opens a feature to %s', async (_, rule, isOpen) => {
  host.server.services[GRAY_FILE] = () => [{ white_list_business_type: '70', ...rule }]
  const answer = await gray.isGrayBatch(['70', '87'], `1002a4${SUFFIX}`)
  expect(answer).toEqual({ 70: isOpen, 87: false })
})

it('tells by the account alone', async () => {
  const { proxyLogin } = await import('./login')
  const { isInGrayGroup, isUinInList, isUinTailIn, matchGrayEntry } = gray
  const [member] = GRAY_GROUP
  const ask = () => [
    isInGrayGroup(),
    isUinTailIn('01'),
    isUinInList([member + SUFFIX]),
    matchGrayEntry([{ white_list_business_type: '70', is_group: '1' }], '70'),
  ]
  expect(ask()).toEqual([false, false, false, false])
  host.store.set('vrn_login_info', JSON.stringify({ vrskey: 'k', vruin: member + SUFFIX }))
  await proxyLogin()
  expect(ask()).toEqual([true, true, true, true])
  expect([isUinTailIn('abc'), isUinInList([member])]).toEqual([false, false])
})
