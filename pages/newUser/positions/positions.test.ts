// From older plans, which the sample server doesn't place any more.
import { beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import type { PlacementRecord } from '@/vrn-services/model/toufang/records'
import type { LegacyItem } from './legacy-item'
import { reshapePlacementMap } from './legacy-map'
import { PAGE_ID, POSITION, type Placements } from './records'
import { assemblePositionData } from './slots'
import { parseVirtualPosition, reportVirtualPosition } from './virtual-position'

// The last test compares the whole of host.reports, so nothing from an earlier test may remain
// there.
beforeEach(host.reset)

/**
 * Having both component_id and data is what makes isPlaced accept it. The opId repeats the
 * position, so a test can tell which record it got.
 */
const placed = (dpPosition: string): PlacementRecord => ({
  component_id: 1,
  dpPosition,
  data: { opId: dpPosition } as PlacementRecord['data'],
})

/**
 * The common settings become JSON text, as plans carry them. Fields given by a test replace the
 * defaults whole, so a custom toufang_fund_info loses the default title and spid.
 */
const older = (
  position_id: number,
  { common, ...more }: LegacyItem & { common?: object } = {},
) => ({
  position_id,
  tf_id: `t${position_id}`,
  jump_info: { url: `/to/${position_id}` },
  display_common_data: JSON.stringify(common ?? {}),
  toufang_fund_info: { fund_code: `f${position_id}`, spid: 's', title: `Fund ${position_id}` },
  ...more,
})

const at = (...entries: (LegacyItem | PlacementRecord)[]) =>
  Object.fromEntries(
    entries.map((entry: { dpPosition?: string } & LegacyItem) => [
      entry.dpPosition ?? entry.position_id,
      entry,
    ]),
  ) as Placements

it('brings older plans into one form, each with its place in the reports', () => {
  // Has no act_id, so 9214 must come from the table of activities by its tf_id.
  const within = older(503, { tf_id: '25111' })
  // The fpos_id makes this count as a recommendation, which the nested plan is expected to
  // inherit.
  const combined = older(8, {
    sub_position_map: { 503: within },
    st_quobel_rsp: { report_info: { fpos_id: 'chosen' } },
  })
  // Policy 7 isn't the one for everybody, so its report information is used at once. Position 1
  // with a transfer list is what leads to the asset page instead of /to/1.
  const moving = older(1, {
    common: { transfer_data: { transfer_fund_list: ['x'] }, rate_key_text: 'Own rate' },
    st_abtest_rsp: { abtest_policy_id: 7, report_info: { group: 'b' } },
  })
  const reshaped = reshapePlacementMap(
    at(moving, combined, { position_id: 9 }, placed(POSITION.tabs)),
  )
  const confOf = (record?: { statConf: string }) => JSON.parse(record!.statConf)
  expect(reshaped[POSITION.tabs]?.data?.opId).toBe(POSITION.tabs)
  expect(reshaped[9]).toBeUndefined()
  expect(reshaped[1]).toMatchObject({
    sLinkUrl: '/mb/v4/fundassetv5/f1_s.shtml?fund_code=f1&partner_id=s',
    stFundProductInfo: { sFundCode: 'f1', sTitle: 'Fund 1', sProfitRateType: 'Own rate' },
  })
  expect(confOf(reshaped[1])).toMatchObject({ v1: 1, fu_cd: 'f1', report_info: { group: 'b' } })
  // The nested plan is numbered before the combined one, hence 2 here and 3 below.
  expect(confOf(reshaped[8]?.sub_position_map?.[503])).toMatchObject({
    v1: 2,
    act_id: 9214,
    report_info: { fpos_id: 'chosen' },
  })
  expect(confOf(reshaped[8])).toMatchObject({ v1: 3, tg_id: 't8' })
})

it('gives older plans the places that no present one has taken', async () => {
  const combined = older(8, { sub_position_map: { 505: older(505) } })
  // 511 and 521 compete for the first place of tab 1, and 511 wins. 512 is missing, so 522 gets
  // the second place, and 523 opens tab 2 for lack of 513.
  const plans = [510, 511, 521, 522, 523, 600, 1, 4].map((id) => older(id))
  // 7 has no plan and 504 is always left out of the extra list, while 511 and 600 stay.
  const positionIdList = [7, 504, 511, 600]
  const slots = await assemblePositionData(at(combined, ...plans), { positionIdList })
  // Only picked older plans carry a positionKey, so this drops the extra list and empty slots. The
  // order is that of the properties in the returned object.
  const keys = Object.values(slots)
    .flat()
    .flatMap((slot) => (slot?.positionKey ? `${slot.positionKey} ${slot.position_id}` : []))
  expect(keys).toEqual([
    'mainPosition_1 510',
    'mainPosition_com_2 505',
    'tab1_1 511',
    'tab1_2 522',
    'tab2_1 523',
    'doublefund_1 1',
    'fourfund_2 4',
  ])
  expect(slots.extraPositionList.map((slot) => slot.position_id)).toEqual([511, 600])

  // Present records at the tabs and fund picks remove the older plans there, so 511 also
  // disappears from the extra list.
  const present = [POSITION.mainCard, POSITION.tabs, POSITION.fundPicks].map(placed)
  const replaced = await assemblePositionData(at(...present, ...plans), { positionIdList })
  expect(replaced).toMatchObject({
    mainPosition: present[0],
    tabPosition: present[1],
    tabPositionList1: [],
    doublePosition: present[2],
    reComFundDouble: [],
    extraPositionList: [{ position_id: 600 }],
  })
})

it('words the product of an older plan, also one that the servers have chosen', async () => {
  // Type 4 reads as "1年", and progress 31 becomes 50 + 15 = 65.
  const item = older(504, {
    common: { product_type: 3, cus_rate: '3%～5%', product_tag: 'a|b', show_process: 1 },
    v_content_extra_info: [
      { v_profit_prob: [{ type: 4, prob: 95 }], v_insur_process: [{ state: 2, process: 31 }] },
    ],
  })
  const { mainPosition } = await assemblePositionData(at(item))
  expect(mainPosition).toMatchObject({
    name: 'Fund 504',
    fundCode: 'f504',
    tagList: ['a', 'b'],
    rate: '3%～5%',
    estimatesProfitStart: '3',
    estimatesProfitEnd: '5',
    profit_probability_time_text: '1年',
    profit_probability_time_show: 95,
    process: 65,
  })

  const words = { slm_main_push_recommend: 'For you', slm_list_recommend: 'In a list' }
  // Only its tf_id and nested plans matter here. Since 504 is a main place, the main wording must
  // win over the list wording.
  const chosen = older(0, {
    tf_id: 'choice',
    sub_position_map: {
      504: older(504, {
        sub_id: 504,
        toufang_fund_info: { fund_code: 'f', fof_id: 'fof', recom_comm_instruction: words },
      }),
    },
  })
  // The plan at 504 outside the virtual position must be ignored. Position 7 has no plan but still
  // comes back as a bare slot, because the servers have chosen.
  const slots = await assemblePositionData(
    { [POSITION.virtual]: chosen as never, 504: item as never },
    {
      isIntelligent: true,
      positionIdList: [7],
    },
  )
  expect(slots).toMatchObject({
    mainPosition: { fundCode: 'fof', tf_id: 'choice', reviews: 'For you' },
    extraPositionList: [{ position_id: 7 }],
  })
})

it("reads the header's settings, and reports them", async () => {
  const headerData = { contentBaseData: { jump_url: '/own', main_bg: 'own.png' } }
  const settings = {
    is_show_jiaxi: '1',
    activity_id: '5',
    activity_token: 'token',
    is_show_pop: 1,
    jump_relation: 'a-1,b-2',
    header_jump_link: '/virtual',
    jump_pos_list1: '504',
  }
  const virtual = { dpId: 3, contentBaseData: settings }
  // Only 504 is counted, not the header, so the link comes from the virtual position.
  expect(parseVirtualPosition(virtual, headerData)).toMatchObject({
    activity_id: 5,
    jump_relation: { a: '1', b: '2' },
    headerJumpLink: '/virtual',
    jump_pos_list1: [504],
  })
  // Now the header's present id is counted, so its own link and picture replace those of the
  // settings.
  const counted = { ...settings, jump_pos_list1: `${PAGE_ID}0005,504` }
  const parsed = parseVirtualPosition({ contentBaseData: counted }, headerData)
  expect(parsed).toMatchObject({ headerJumpLink: '/own', headerstaticData: 'own.png' })
  expect(parseVirtualPosition(undefined, headerData)).toEqual({})
  reportVirtualPosition(virtual, parsed)
  // The report isn't expected to be there as soon as the call returns. v1 is "2" because the
  // coupon flag, activity id and token are all set.
  await vi.waitFor(() =>
    expect(host.reports).toMatchObject([
      [
        expect.stringMatching(/new_user_wbt.virtual_pos$/),
        { tg_id: 3, v1: '2', v2: `${PAGE_ID}0005,504` },
      ],
    ]),
  )
})
