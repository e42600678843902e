import { getDomain } from '@/vrn-api/app/domains'
import type { PlacementData } from '@/vrn-services/model/toufang/records'
import { dataAt, PAGE_ID, type Placements } from '../positions/records'

export type NavEntry = Pick<PlacementData, 'opId' | 'contentBaseData' | 'el'> &
  Partial<PlacementData>

const LISTS = '/mb/v5/fund/list'

/** In the order of the grid: the end of the position's id, title, drawing and link. */
const defaultNavList = [
  ['0024', '稳健理财', 'entry-steady', `${LISTS}/steady.shtml`],
  ['0026', '基金优选', 'entry-ranking', `${LISTS}/advanced.shtml`],
  ['0028', '零钱理财', 'entry-cash', `${LISTS}/cash.shtml`],
  ['0031', '基金定投', 'entry-plan', `${LISTS}/plan.shtml`],
  ['0033', '新发基金', 'entry-new', `${LISTS}/new.shtml`],
  ['0034', '黄金投资', 'entry-gold', `${LISTS}/gold.shtml`],
  ['0038', '养老理财', 'entry-pension', `${LISTS}/pension.shtml`],
  ['0036', '资金安全', 'entry-safety', '/mb/action/safeedu/index.shtml'],
]

/** The built-in entry stands in for one that is missing, or that lacks a part. */
export function buildNavList(placements: Placements): NavEntry[] {
  const drawings = `//${getDomain('vrn_img_cdn')}/resources/vtools/img/new-user`
  return defaultNavList.map(([place, title, drawing, link]) => {
    const opId = PAGE_ID + place
    const data = dataAt(placements, opId)
    const { main_bg2, jump_url, main_title } = data?.contentBaseData ?? {}
    if (data && main_bg2 && jump_url && main_title) return data
    return {
      opId,
      el: `dp-component${opId}`,
      contentBaseData: {
        main_title: title,
        main_bg2: `${drawings}/${drawing}.png`,
        jump_url: link,
      },
    }
  })
}
