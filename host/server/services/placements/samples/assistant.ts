// What the assistant says, and the marks of new entries.
import type { Sample } from '../sample'
import { onMinePage } from './mine'

/**
 * Both texts below link here and differ in the query, which is $fundCode$ in one and $topic$ in
 * the other. The marks belong to the data and must stay unfilled in these strings.
 */
const CHAT = '/pages/assistant/chat/index'

/** Where the gallery asks for them. */
const TIP = { page: '100000000109', position: '1000000001090110' }
/**
 * All the red dots below share this one position, so their contents are told apart by code, not by
 * place.
 */
const ENTRIES = { page: '100000000109', position: '1000000001090111' }
const HOME_TIP = { page: '100000000102', position: '1000000001020210' }

/**
 * The names between dollar signs have their values in third. The first text takes fundBriefName
 * and riseDays from service_strategy, so with riseDays 5 it speaks of five days of rises. In the
 * second, sector and topic come as JSON text filed under a fund code, and tag_risk goes with the
 * risk list in label_data. Rename a mark and its key together.
 */
export const ASSISTANT: Sample[] = [
  {
    name: 'assistant-profit',
    planId: 100401,
    contents: [
      {
        componentId: 1004,
        base: {
          text: '$fundBriefName$已连涨$riseDays$天，看看背后的原因和接下来的机会',
          jump_url: `${CHAT}?fund_code=$fundCode$`,
          actInfo: '20431',
        },
        third: {
          service_strategy: { fundBriefName: '远汀科技创新混合', fundCode: '910201', riseDays: 5 },
        },
      },
    ],
    places: [TIP, HOME_TIP, onMinePage('0053')],
  },
  {
    name: 'assistant-label',
    planId: 65801,
    openedBy: 'position',
    contents: [
      {
        componentId: 658,
        base: { text: '$tag_risk$的你，本周关注$sector$', jumpUrl: `${CHAT}?topic=$topic$` },
        third: {
          service_strategy_with_fund: { 910202: '{"sector":"红利板块","topic":"dividend"}' },
          label_data: { risk: [{ labelValue: '稳健型' }] },
        },
      },
    ],
  },
]

/** A plan each, since the service writes off a plan. The first is behind the gallery's "more". */
export const RED_DOTS: Sample[] = (
  [
    ['inside-more', 'pension', 1],
    ['dot', 'remind', 1],
    ['new', 'compare', 2],
    ['unmarked', 'import', 3],
    ['hot', 'trend', 4],
  ] as const
).map(([name, code, redDotType], index) => ({
  name: `red-dot-${name}`,
  planId: 60101 + index,
  contents: [{ componentId: 601, base: { code, redDotType } }],
  places: [ENTRIES],
  openedBy: 'nothing',
}))
