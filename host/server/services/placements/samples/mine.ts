// What stands on a person's own page, beside the assistant's tip.
import type { Sample } from '../sample'

const DIAMOND = 5

/**
 * The position is the page id with the ending appended: '0057' gives '1000000001990057'.
 */
export const onMinePage = (ending: string) => ({
  page: '100000000199',
  position: `100000000199${ending}`,
})

/**
 * A string pattern replaces only the first underscore, enough for these codes: 'financial_report'
 * ends as 'mine-dot-financial-report'. The dots share one position, where `findPositions` gathers
 * them in list order.
 */
const dot = (code: string, planId: number): Sample => ({
  name: `mine-dot-${code.replace('_', '-')}`,
  planId,
  contents: [{ componentId: 601, base: { code, redDotType: 1 } }],
  places: [onMinePage('0057')],
  openedBy: 'nothing',
})

export const MINE: Sample[] = [
  dot('financial_report', 60121),
  dot('my_score', 60122),
  dot('score', 60123),
  {
    name: 'mine-download',
    planId: 19901,
    contents: [
      {
        componentId: 199,
        base: {
          effective_end: 'app',
          app_jump_url:
            '/resources/action_non_standard/lead_download_app/index.shtml?stat_data=ost19p008w00009',
          desc: '送账户安全险',
        },
      },
    ],
    places: [onMinePage('0056')],
    openedBy: 'nothing',
  },
  {
    name: 'mine-guide',
    planId: 19902,
    // An empty list for everyone but a level 5 member who isn't new. `findPositions` then leaves
    // the position out, unless another sample fills it.
    contents: ({ circumstances: { memberLevel, user } }) =>
      memberLevel === DIAMOND && user !== 'new' ? [{ componentId: 199 }] : [],
    places: [onMinePage('0018')],
    openedBy: 'nothing',
  },
]
