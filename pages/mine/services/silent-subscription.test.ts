/*
 * Plays one long story against a faked service and a faked messenger: no scene, a scene loaded, a
 * run too soon, a success, the main switch off, the limit, a reload, a failure and the scene
 * dropped. The steps share one clock, one scene and one count of requests, so their order and
 * their waiting times matter.
 */
import { expect, it, vi } from 'vitest'
import { host, sent, visit } from '@/tools/checks/fixtures/mine'

const QUERY =
  '/fbp/fund/v1/rivo.com.kelmora.quarn.fuapl.subscribe.ao.facade.FuaplSubscribeAoService.QueryDefaultSubscribe'

it('renews what is always allowed, within its limits, and reports what was accepted', async () => {
  await visit({ platform: 'android' })
  host.server.services[QUERY] = () => ({
    retcode: '0',
    scene_id: 'scene',
    biz_unique_key: 'key',
    subscribe_template_list: [
      ...['kept', 'banned', 'refused', 'unset'].map((id) => ({
        ori_tmpl_id: id,
        subscribe_template_id: `our-${id}`,
      })),
      { ori_tmpl_id: 'unknown' },
    ],
  })
  // Refused is rejected and unset has no entry. Unknown is accepted here but came without the
  // service's id, so it isn't asked for either.
  const itemSettings = { kept: 'accept', banned: 'accept', refused: 'reject', unknown: 'accept' }
  // getSetting hands out this same object, so the changes to mainSwitch below take effect at the
  // next run.
  const subscriptionsSetting = { mainSwitch: true, itemSettings }
  // Banned is asked for but not accepted, so the report below names only kept.
  const requestSubscribeMessage = vi.fn(async () => ({
    errMsg: 'requestSubscribeMessage:ok',
    kept: 'accept',
    banned: 'ban',
  }))
  const { createSilentSubscription, reportAcceptedTemplates } =
    await import('./silent-subscription')
  const { loadSilenceSubScene, runSilentSubscribe } = createSilentSubscription({
    getSetting: async () => ({ subscriptionsSetting }),
    requestSubscribeMessage,
  })
  function runAfter(ms: number) {
    vi.setSystemTime(Date.now() + ms)
    return runSilentSubscribe()
  }

  expect(await runAfter(0)).toMatchObject({ message: '未找到订阅信息' })
  expect(await loadSilenceSubScene(true)).toBe(true)
  // 1500 ms is under the gap of 2000. A refusal for haste doesn't restart the gap, so the next
  // run, 2500 ms after the first, passes.
  expect(await runAfter(1500)).toMatchObject({ message: '操作过于频繁，请稍后再试' })
  const outcome = await runAfter(1000)
  expect(requestSubscribeMessage.mock.calls).toEqual([[{ tmplIds: ['kept', 'banned'] }]])
  if (outcome.success) await reportAcceptedTemplates(outcome.data)
  expect(sent('.DefaultSubscribe')).toMatchObject([
    { scene_id: 'scene', biz_unique_key: 'key', subscribe_tmpl_id_list: ['our-kept'] },
  ])

  subscriptionsSetting.mainSwitch = false
  expect(await runAfter(2000)).toMatchObject({ message: '未勾选总是允许，不执行静默订阅' })
  subscriptionsSetting.mainSwitch = true
  // With the one success above this makes 100 requests; runs refused beforehand don't count.
  for (let run = 0; run < 99; run++) await runAfter(2000)
  expect(await runAfter(2000)).toMatchObject({ message: '订阅次数已达上限' })
  expect(requestSubscribeMessage).toHaveBeenCalledTimes(100)

  // Loading the scene again starts its count at zero.
  await loadSilenceSubScene(true)
  expect(await runAfter(2000)).toMatchObject({ success: true })
  requestSubscribeMessage.mockRejectedValueOnce(new Error('gone'))
  expect(await runAfter(2000)).toMatchObject({ success: false, message: '订阅失败' })
  expect(await loadSilenceSubScene(false)).toBe(false)
  expect(await runAfter(2000)).toMatchObject({ message: '未找到订阅信息' })
})
