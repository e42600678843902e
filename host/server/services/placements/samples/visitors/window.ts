// What is placed in the window of the visitors' home page, and what strategies recommend to them.
import { FUNDS, toFundItem } from '../../../funds/funds'
import type { Sample } from '../../sample'

const WINDOW_PAGE = '100000000190'

export const WINDOW: Sample[] = [
  {
    name: 'visitors-window',
    planId: 31341,
    contents: [
      {
        componentId: 101,
        // The recommendation takes its place.
        base: { main_title: '新客专享', testVersion: 'use_recom' },
        items: [toFundItem(FUNDS.monthBond)],
      },
    ],
    places: [{ page: WINDOW_PAGE, position: `${WINDOW_PAGE}0001` }],
    openedBy: 'nothing',
  },
  {
    name: 'visitors-recommended',
    planId: 31342,
    contents: [
      {
        componentId: 101,
        base: { main_title: '为你推荐' },
        items: [toFundItem(FUNDS.yearBond), toFundItem(FUNDS.dividend)],
      },
    ],
    places: [
      { page: WINDOW_PAGE, position: `${WINDOW_PAGE}0002` },
      { page: '100000000122', position: '1000000001220120' },
    ],
    rules: { source: 'recommendation' },
    openedBy: 'nothing',
  },
]
