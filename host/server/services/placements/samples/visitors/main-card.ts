// The one product that visitors are shown first.
import { FUNDS, toFundItem } from '../../../funds/funds'
import type { Sample } from '../../sample'

const PAGE = '100000000122'

const LABELS = [{ label_value_show: '1元起购' }, { label_value_show: '波动小' }]

/**
 * `ext8` is a plain string, so its double-brace placeholders are sent as they stand. The position
 * is one that the header settings name in `jump_pos_list1`. The page's entries count their plan
 * ids up from 31311, so an eleventh entry would collide with this one.
 */
export const MAIN_CARD: Sample[] = [
  {
    name: 'visitors-main-card',
    planId: 31321,
    contents: [
      {
        componentId: 101,
        base: {
          top_style: 3,
          main_title: '第一笔理财，从这里开始',
          ext8: '{{lq_idle_amount_-1_lq_idle_amount}}<br>近一年放1万元，约赚{{profit_amount_1000000_365_profit_amount}}',
          theme_class: 4,
          act_type: 2,
          actId_token: 'new-8801-sample',
          hb_btm_text: '新人加息券',
          bnt_text: '买一笔试试',
          show_fav: 1,
        },
        items: [
          toFundItem(FUNDS.monthBond, {
            profit_rate_key: 'year1_rise_rate',
            recommended_holding_time: 90,
            label_info: JSON.stringify(LABELS),
          }),
        ],
      },
    ],
    places: [{ page: PAGE, position: `${PAGE}0003` }],
    openedBy: 'nothing',
  },
]
