// No column draws it: the home page's header makes its trial card of it.
import type { Sample } from '../sample'

export const TRIAL_GOLD: Sample[] = [
  {
    name: 'trial-gold-offer',
    planId: 112001,
    contents: [
      {
        componentId: 1120,
        base: {
          actionTitle: '新人理财金',
          btnTxt: '领取赚收益',
          jumpUrl: '/pages/action/tyj/receive/index',
        },
        third: { trial_fund_act: { state: 1, amount: 888800 } },
      },
    ],
    places: [{ page: '100000000122', position: '1000000001220123' }],
    openedBy: 'nothing',
  },
]
