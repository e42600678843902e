import { beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import type { Service } from '@/host/server/service'
import './main'

const SERVICE = '/fbp/fund/v1/rivo.com.kelmora.quarn.fuapl.msgbox.ao.facade.FuaplMsgboxAoService.'

const serve = (service: Service) => {
  host.server.services[`${SERVICE}GetCategoryBrief`] = service
}
const answer = (content: string) => ({
  retcode: '0',
  category_brief_info: [{ category: 1, content }],
})
const loads = () => host.requests.filter(({ url }) => url.includes('GetCategoryBrief')).length

const logError = vi.spyOn(console, 'error').mockReturnValue()
beforeEach(() => logError.mockClear())

it('waits for the server when it can read nothing of the last visit', async () => {
  let respond = (_body: object) => {}
  serve(() => new Promise((resolve) => (respond = resolve)))
  host.store.set('catListLocal', '[{')
  await host.start()
  expect(host.text()).toBe('消息\n慢慢变富')
  respond(answer('Hello'))
  await vi.waitFor(() => expect(host.text()).toContain('Hello'))
  expect(loads()).toBe(1)
})

it('loads anew each time it is shown, and has the host count the unread messages', async () => {
  serve(() => answer('News'))
  await host.appEvent('onShow')
  await vi.waitFor(() => expect(host.text()).toContain('News'))
  expect(loads()).toBe(2)
  expect(host.calls).toContainEqual(['yg.onEvent', { event: 'messageNumShouldUpdate' }])
})

it('keeps its rows when a load fails, of which the app hears', async () => {
  serve(() => new Response('', { status: 500 }))
  await host.appEvent('onShow')
  await vi.waitFor(() => expect(logError).toHaveBeenCalledWith(expect.any(Error)))
  expect(host.text()).toContain('News')
})
