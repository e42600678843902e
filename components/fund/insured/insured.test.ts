/*
 * Feeds placements to the insured fund card and checks the bars it draws, the page it opens and
 * what it reports. The placement helper builds items from pairs of group and rate, and derives the
 * group id and the duration from the group number. Heights are read from the drawn views, which
 * are found by the colour of the bars.
 */
import { expect, it } from 'vitest'
import { host } from '@/host/test/ios'
import { changeFeed, opened, pass, reported } from '@/tools/checks/fixtures/feed'
import { showAlone, shown, viewOf } from '@/tools/checks/fixtures/feed'
import CCommonInsureFund from './c-common-insure-fund.vue'

const BEST = '最高收益率'
const FOOT = ['产品均为中低风险的债券基金', '立即查看']

/** Of products as group and rate. */
const placement = (...products: number[][]) => ({
  toufangData: {
    dpId: 5,
    opId: '71',
    qvsColumnData: { item_id1: 'c' },
    reportInfo: '{"a":1}',
    contentBaseData: {
      tab: [
        { group_id: 20, label: 'Earlier' },
        { group_id: '20', label: 'Second' },
      ],
    },
    itemData: products.map(([tab_index, profit_rate]) => ({
      product_data: JSON.stringify({
        tab_index,
        group_id: tab_index * 10,
        profit_rate,
        profit_rate_format: `${profit_rate}%`,
        duration: tab_index * 30,
      }),
    })),
  },
})

/** In whole points, of two design units each. */
const heights = () =>
  host
    .findAll(({ props }) => props.style?.backgroundColor === 0xff7ca9f3)
    .map(({ props }) => props.style.height)

it('draws the best of each group, and opens its page', async () => {
  // Group 2 competes with rates of 1 and 4, and 4 wins. The items come out of order, while the
  // bars are expected in the order of the groups.
  await showAlone(CCommonInsureFund, placement([3, 2], [2, 1], [1, 3], [2, 4]))
  // Two tabs have the id 20, and the later label, "Second", is the one shown. The other groups
  // have neither a tab nor a title of their own.
  expect(shown().join()).toBe(
    `${BEST},+3%,封闭30天,${BEST},+4%,封闭60天,Second,${BEST},+2%,封闭90天,${FOOT}`,
  )
  // Against the highest rate of 4, the rate of 3 gives 122 * 3 / 4 = 91.5, rounded to 92 design
  // units or 46 points. The rate of 2 gives 61 units, and half a point is dropped.
  expect(heights()).toEqual([46, 61, 30])

  await host.tap(host.find('立即查看'))
  await pass(2000)
  expect(opened()).toEqual([expect.stringContaining('/h5/v6/pages/action/insure_fund/index')])
  expect(reported('click', 'c-common-insure-fund.fund')).toMatchObject([
    { tg_id: 5, sub_type2: '71', tg_md: 'tf' },
  ])
  // Compared as text, so the order of the fields is fixed as well.
  expect(viewOf('c-common-insure-fund.fund').props['data-stat_conf']).toBe(
    '{"tg_id":5,"sub_type2":"71","tg_md":"tf","item_id1":"c","report_info":{"a":1}}',
  )
})

it('follows its placement, and stands only for three groups or none', async () => {
  // Two groups are neither three nor none, so the whole card is gone.
  await showAlone(CCommonInsureFund, placement([1, 4], [2, 3]))
  expect(shown()).toEqual([])

  await changeFeed(placement([1, 0], [2, -1], [3, 2]))
  // Rates of 0 and -1 keep their text without a plus and have bars of no height.
  expect(shown().filter((text) => text.endsWith('%'))).toEqual(['0%', '-1%', '+2%'])
  expect(heights()).toEqual([0, 0, 61])

  await changeFeed(placement())
  expect(shown()).toEqual([BEST, BEST, BEST, ...FOOT])
})
