/*
 * Checks what reaches the monitoring by reading the calls that the test host has recorded. They
 * are emptied before each test, so it sees just its own.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import type { LogType } from '@/vrn-api/constants/reports'
import { strToDate } from '@/vrn-api/utils/dates'
import { sendError } from './send-error'

beforeEach(host.reset)

it('hands a report to the monitoring in its form', () => {
  sendError({ logtype: 'business', logcode: 'x', msg: 'm' })
  sendError({ logtype: 'app', logcode: 'y', errorMsg: 'e', type: 'error', name: 'n' })
  // `msg` moves into `desc`, while `errorMsg` is copied there and also stays. Without a `name` the
  // logtype stands in.
  expect(host.calls).toEqual([
    ['Wardel.reportEvent', { logtype: 'business', logcode: 'x', desc: 'm', name: 'business' }],
    ['Wardel.error', { logtype: 'app', logcode: 'y', errorMsg: 'e', desc: 'e', name: 'n' }],
  ])
})

it('refuses a type that the monitoring does not know', () => {
  const error = vi.spyOn(console, 'error').mockReturnValue()
  sendError({ logtype: 'warn' as LogType, logcode: 'x' })
  expect(error.mock.lastCall![0]).toMatch(/^暂不支持该类型logtype: warn，.*app,sdk,.*cgi_monitor$/)
  expect(host.calls).toEqual([])
})

// Loading send-error sets the listener, so the import alone links `strToDate` to the monitoring.
it('reports dates that could not be read', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  strToDate('2025/12/01')
  expect(warn).toHaveBeenCalledOnce()
  expect(host.calls).toMatchObject([['Wardel.reportEvent', { logcode: 'dateMod' }]])
})
