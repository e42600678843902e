/*
 * Checks which errors reach the product's own servers, and in what form. Each test starts from a
 * reset host with sendToErrorCgi hooked into sendError, then reads back what the host recorded.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { alsoSendErrorsTo, sendError } from '../send-error'
import { sendToErrorCgi } from './error-cgi'

const FILE = 'https://www.example.com/pages/index/newUserIndex/main.js'

beforeEach(() => {
  host.reset()
  alsoSendErrorsTo(sendToErrorCgi)
})
// The extra receiver outlives a test, so it is taken off again.
afterEach(() => alsoSendErrorsTo(undefined))

const cgiReports = () => host.reports.filter(([text]) => text.startsWith('error: '))

it('tells the monitoring and the servers', () => {
  sendError({ logtype: 'business', logcode: 'x', msg: 'broken', file: FILE })
  expect(host.calls).toMatchObject([['Wardel.reportEvent', { desc: 'broken' }]])
  // The order holds because sendToErrorCgi sends the description first and the moment second.
  const [[, error], [, moment]] = cgiReports()
  // Without its host, FILE is cut to 31 characters, which ends it just after the dot of "main.js".
  // The level was not given and falls back to "error".
  expect(error).toMatchObject({
    file: '/pages/index/newUserIndex/main.',
    e3: 'business',
    e4: 'x',
    e5: 'error',
  })
  expect(JSON.parse(moment.vReportTimeInfo[0].sExt)).toMatchObject({ descriptor: 'broken' })
})

it.each([
  ['a failed report', { logtype: 'ajax', logurl: 'https://a.example.com/webview/pingd?r2=1' }],
  ['what only the monitoring knows', { logtype: 'cgi_monitor' }],
] as const)('keeps %s from the servers', (_, report) => {
  sendError({ logcode: 'x', ...report })
  expect(host.calls).toHaveLength(1)
  expect(cgiReports()).toEqual([])
})

it('does not report that it could not report', async () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  host.server.services['/fund_act_fcg/report_acc_fcgi.fcgi'] = () => Promise.reject(new Error('x'))
  host.answer('yg.getStorage', { retcode: -1 })
  sendError({ logtype: 'business', logcode: 'x' })
  // One warning for each of the two commands, both of which fail.
  await vi.waitFor(() => expect(warn).toHaveBeenCalledTimes(2))
  expect(host.reports).toHaveLength(3)
})
