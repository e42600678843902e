// From the operators' posts, and the funds that they are about, to the rows of the list.
import { safeStringify } from '@/vrn-api/utils/json'
import { toRecords } from '@/vrn-api/utils/records'
import { getPostLink } from '@/vrn-services/model/community/links'
import { getStoredPicture } from '@/vrn-services/model/community/pictures'
import { measureText } from '@/vrn-services/model/community/text-width'
import { getFundUrl } from '@/vrn-services/model/fund/links'
import { readMaterial } from '@/vrn-services/model/toufang/read-content'
import type { PlacementData } from '@/vrn-services/model/toufang/records'

/** How wide a title and a fund's name may be beside a picture. */
const WIDTHS = { column: { title: 20, name: 11 }, page: { title: 40, name: 14 } }
const PICTURE_WIDTH = { title: 15, name: 4 }

/** What the user has to do with the fund. The first that is 1 counts. */
const RELATIONS = [
  ['fixed_state', '定投'],
  ['hold_state', '持有'],
  ['bought_state', '买过'],
  ['favor_state', '自选'],
] as const

type FundIntroduction = Partial<
  Record<'fund_name' | 'fund_code' | 'spid' | 'union_id', string> &
    Record<(typeof RELATIONS)[number][0], number>
>

/** Measures by width, but cuts by characters. */
const cut = (text: string, limit: number) =>
  measureText(text) > limit ? `${[...text].slice(0, limit).join('')}...` : text

/** Of the first `limit` items, or of all, those that have a title and a fund. */
export const formatReviews = (
  data: Partial<PlacementData> | undefined,
  theme: keyof typeof WIDTHS,
  limit: number,
) =>
  toRecords(data?.itemData)
    .slice(0, limit > 0 ? limit : undefined)
    .flatMap((item, index) => {
      const { product_id: subject_id = '' } = item
      const { thumbnail, title } = readMaterial(item)
      const subjects = data?.thirdData?.fucont_fund_column?.subject_infos
      const fund: FundIntroduction = subjects?.[subject_id]?.fund_introduction ?? {}
      const { fund_code, fund_name, spid, union_id } = fund
      if (!subject_id || !title || !fund_name || !((fund_code && spid) || union_id)) return []

      const image = getStoredPicture(thumbnail)
      const relation = RELATIONS.find(([state]) => fund[state] === 1)?.[1]
      const tagName = relation ?? '相关基金'
      const widthOf = (text: 'title' | 'name') =>
        WIDTHS[theme][text] + (image ? 0 : PICTURE_WIDTH[text])
      const longTag = theme === 'page' && !relation ? 2 : 0
      return {
        link: getPostLink({ subject_id }),
        formatTitle: cut(String(title), widthOf('title')),
        image,
        formatFundName: cut(String(fund_name), widthOf('name') - longTag),
        tagName,
        hasNormalTag: Boolean(relation),
        fundUrl: getFundUrl({ fund_code, spid, union_id }),
        statConf: safeStringify({
          subject_id,
          v3: index + 1,
          v4: fund_code,
          v5: fund_name,
          v6: tagName,
        }),
      }
    })
