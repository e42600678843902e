// The rules of the limits. That windows keep to them: components/windows/windows.test.ts.
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { addExposureRecord, checkExposureLimit, dpLimitStore } from './exposure-limits'
import { reportLimitedExposure, reportPlacementAction } from './placement-actions'

beforeEach(() => {
  host.reset()
  // A store left over from the test before would still hold its exposures, and they would count
  // toward the limits here.
  setActivePinia(createPinia())
})
afterEach(() => void vi.useRealTimers())

/**
 * Puts the value in the given field with zeros before it: `limit(4)` is sixteen times "0|" and
 * then 4, so it lands in field 17, the daily count.
 */
const limit = (value: number | string, field = 17) => '0|'.repeat(field - 1) + value

const logged = (code: string) =>
  host.reports.filter(([text]) => text.includes(code)).map(([, fields]) => fields)

/**
 * A body holds a list of items, so the lists of all matching requests are joined before they are
 * compared.
 */
const submitted = () =>
  host.requests
    .filter(({ url }) => url.includes('furecom_sumbit_check_value'))
    .flatMap(({ body }) => JSON.parse(body).report_items)

// Position 71 has three exposures, two of them of plan 1, and a limit denies once the count
// reaches it: 3 and 2 deny, 4 and 3 don't. Where both are reached, the position is named. A value
// in field 18, or one that is no number, sets no daily count. Control flag "100" leaves the
// position's limit out and gives the plan's denial a name of its own.
it.each([
  [{}, undefined],
  [{ positionLimitValue: limit(4), planLimitValue: limit(3) }, undefined],
  [{ positionLimitValue: limit(1, 18), planLimitValue: limit('x') }, undefined],
  [{ positionLimitValue: limit(3), planLimitValue: limit(2) }, 'EXPOSURE_POS_LIMIT_EXCEEDED'],
  [{ planLimitValue: limit(2) }, 'EXPOSURE_PLAN_LIMIT_EXCEEDED'],
  [{ controlFlag: '100', positionLimitValue: limit(1) }, undefined],
  [{ controlFlag: '100', planLimitValue: limit(2) }, 'EXPOSURE_PLAN_LIMIT_RED_CURTAIN'],
])('after two exposures of the plan and one of another, %o is denied as %s', (limits, info) => {
  for (const planId of [1, 1, 2]) addExposureRecord('71', planId)
  addExposureRecord('72', 1)
  expect(checkExposureLimit({ positionId: '71', planId: 1, ...limits })).toBe(!info)
  const desc = 'Position 71 Plan 1 exceeded daily exposure limit'
  expect(logged('dp_limit')).toMatchObject(info ? [{ info, desc }] : [])
})

it("keeps none of yesterday's exposures", () => {
  vi.setSystemTime(new Date(2026, 2, 3, 23, 59))
  addExposureRecord('71', 1)
  vi.setSystemTime(new Date(2026, 2, 4, 0, 1))
  addExposureRecord('71', 2)
  // `getRecord` doesn't look at the date, so a single record shows that the second addition itself
  // dropped the expired one.
  expect(dpLimitStore().getRecord('71')).toMatchObject([{ planId: 2 }])
})

it('counts an exposure before the service has heard of it, and no other action', async () => {
  const place = { dpId: 1, positionId: '71' }
  const answer = reportPlacementAction({ ...place, action: 7, prodId: 'p1' })
  expect(dpLimitStore().getRecord('71')).toHaveLength(1)
  expect(await answer).toMatchObject({ retcode: '0' })
  await reportPlacementAction({ ...place, action: 4 })
  expect(dpLimitStore().getRecord('71')).toHaveLength(1)
  expect(submitted()).toEqual([
    { dp_id: 1, dp_position: '71', action: 7, dp_channel: 8, prod_id: 'p1' },
    { dp_id: 1, dp_position: '71', action: 4, dp_channel: 8 },
  ])
})

it('sends no action without a plan, and says so', async () => {
  expect(await reportPlacementAction({ dpId: 0, positionId: '71', action: 7 })).toBeInstanceOf(
    Error,
  )
  expect(logged('dp_report_error')).toMatchObject([
    { desc: '上报失败: dpid=0, position=71, action=7, errMsg: 缺少必填参数 0, 71, 7' },
  ])
  expect(submitted()).toEqual([])
})

// A value in one of the fields 16 to 19 makes a placement a limited one; 15 and 20 are the
// neighbours on either side.
it.each([
  [15, 0],
  [16, 1],
  [19, 1],
  [20, 0],
])('counts a placement whose limit has a value in field %i %i times', async (field, count) => {
  reportLimitedExposure({ dpId: 1, opId: '71', planExtraInfo: { planLimitValue: limit(1, field) } })
  expect(dpLimitStore().getRecord('71')).toHaveLength(count)
  await vi.waitFor(() => expect(submitted()).toHaveLength(count))
})
