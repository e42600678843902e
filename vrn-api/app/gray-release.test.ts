import { beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'

const GRAY_FILE = '/resources/vtools/gray_test_config_utf8.js'
const SUFFIX = '@pay.yaxle.example.com'

let gray: typeof import('./gray-release')

beforeEach(async () => {
  host.reset()
  for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockReturnValue()
  vi.resetModules()
  gray = await import('./gray-release')
})

it('counts a file that failed as "no", and asks for it again', async () => {
  const [entry] = [{ white_list_business_type: '70', is_all: '1' }]
  host.server.services[GRAY_FILE] = () => new Response('', { status: 500 })
  expect(await gray.isGray('70')).toBe(false)
  host.server.services[GRAY_FILE] = () => [entry]
  expect(await gray.isGray('70')).toBe(true)
  expect(await gray.isGray('87')).toBe(false)
  expect(host.requests).toHaveLength(2)
})

it.each([
  ['everybody', { is_all: 1 }, true],
  ['nobody', { white_list: null }, false],
  ['an account by name', { white_list: ['1002a4'] }, true],
  ['the built-in group', { is_group: '1' }, false],
  ['an even last character', { shouldcatchE: '02468' }, true],
  ['that and the one before', { shouldcatchE: '02468', shouldcatch2E: 'a' }, true],
  ['another one before', { shouldcatchE: '02468', shouldcatch2E: 'b' }, false],
])('opens a feature to %s', async (_, rule, isOpen) => {
  host.server.services[GRAY_FILE] = () => [{ white_list_business_type: '70', ...rule }]
  const answer = await gray.isGrayBatch(['70', '87'], `1002a4${SUFFIX}`)
  expect(answer).toEqual({ 70: isOpen, 87: false })
})
