// What a watchlist without funds offers.
import { FUNDS, type Fund } from '../../funds/funds'
import type { Sample } from '../sample'

/**
 * A missing rate or drawdown counts as 0 and is sent as '0.00'. The drawdown's sign is flipped:
 * 12.5 goes out as '-12.50'.
 */
const toTraced = ({ code, name, spid, rate = 0, drawdown = 0 }: Fund, riskTypeDesc: string) => ({
  briefInfoDTO: { fundCode: code, spid, fundBriefName: name, riskTypeDesc },
  profitInfoDTO: {
    profitRateKey: 'year1_rise_rate',
    leftProfitValue: rate.toFixed(2),
    leftProfitDesc: '近1年涨跌幅',
    rightProfitValue: (-drawdown).toFixed(2),
    rightProfitDesc: '近1年最大回撤',
  },
})

/**
 * The name is part of the data: the shorthand property below turns it into the key, so renaming
 * the constant would change what is sent.
 */
const traceColumnInfoDTOList = [
  toTraced(FUNDS.technology, '中高风险'),
  toTraced(FUNDS.dividend, '中风险'),
  toTraced(FUNDS.bond, '中低风险'),
]

export const WATCHLIST: Sample[] = [
  {
    name: 'recommended-for-the-watchlist',
    planId: 21601,
    contents: [
      {
        componentId: 216,
        base: { column_type: 2, category_title: '大家都在关注' },
        third: { fuapl_favor_trace_material: { traceColumnInfoDTOList } },
      },
    ],
    places: [{ page: '100000000216', position: '1000000002160009' }],
    openedBy: 'nothing',
  },
]
