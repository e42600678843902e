import { beforeEach, expect, it } from 'vitest'
import { host } from '@/host/test/android'
import { DravoBridge } from './dravo-bridge'

beforeEach(host.reset)

it('shows every call with its answer or its failure', async () => {
  const seen: unknown[] = []
  DravoBridge.emitJsbData = ({ method, res }) => void seen.push([method, res])
  host.answer('yg.getUserInfo', { retcode: 0 })
  await DravoBridge.invokeWithPromise(undefined, 'getUserInfo', {})
  await expect(DravoBridge.invokeWithPromise('yg', 'nothing')).rejects.toThrow()
  expect(seen).toEqual([
    ['getUserInfo', { retcode: 0 }],
    ['nothing', expect.any(Error)],
  ])
})

it('never fails where a host may lack a method', async () => {
  host.lack('yg.getCacheSize')
  const answer = await DravoBridge.safeInvokeWithPromise('yg', 'getCacheSize', {})
  expect(answer).toEqual({ data: null, retcode: -1, retmsg: 'getCacheSize在目前原生版本没有。' })
  expect(host.calls).toEqual([])
  expect(DravoBridge.invokeSync('yg', 'nothing', 'func')()).toBeUndefined()
})

it('follows a screen that turns', () => {
  Dravo.device.window = { width: 812, height: 375 }
  expect(DravoBridge.Dimensions.window.width).toBe(812)
})
