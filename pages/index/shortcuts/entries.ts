// From the service's shortcuts to the entries of the grid.
import type { GridEntry } from '@/components/shortcuts/grid-entry'
import { TAB_DP_CONFIG } from '@/vrn-api/constants/placement-ids'
import { SHORTCUT_MINI_PROGRAMS } from '@/vrn-api/constants/settings'
import { parseInfoToUrl } from '@/vrn-api/utils/url'
import { onSite } from './defaults'
import type { ShortcutItem } from './requests'

/**
 * Codes that get an icon class, such as icon-gupiao. Others, dingtou for example, get an empty
 * class; the icon's address is passed on in both cases.
 */
const SHORTCUT_ICON_CODES = [
  'halvek',
  'wenjianlicai',
  'jinjielicai',
  'gupiao',
  'huangjin',
  'chuxubaoxian',
  'gongzilicai',
  'zixuan',
  'more',
]

/** For a shortcut that comes without its location: for an existing user, and for a new one. */
const LOCATION_IDS: Record<string, string[] | undefined> = {
  halvek: ['1000000001020165', '1000000001220077'],
  wenjianlicai: ['1000000001020166', '1000000001220078'],
  jinjielicai: ['1000000001020167', '1000000001220079'],
  hovrel: ['1000000001020168', '1000000001220081'],
  gupiao: ['1000000001020169', '1000000001220082'],
  gaoduanlicai: ['1000000001020176', '1000000001020176'],
  zhongjincaifu: ['1000000001020177', '1000000001220087'],
  gongzilicai: ['1000000001020178', '1000000001220084'],
  dingtou: ['1000000001020179', '1000000001220085'],
  zixuan: ['1000000001020180', '1000000001220086'],
  more: ['1000000001020181', '1000000001220088'],
  huangjin: ['1000000001020200', '1000000001220083'],
  yanglaojin: ['1000000001020214', '1000000001220101'],
}

/**
 * Ends in a slash because linkOf appends the rest of the path directly.
 */
const STEADY_AREA = '/h5/v6/pages/product-zone/steady-area/'

/**
 * The order of the checks decides. A mini program that the item names itself wins over one listed
 * for its code, and both win over the rules for single codes below.
 */
function linkOf(item: ShortcutItem): GridEntry['link'] {
  const { code, miniprogram_appid: appId, miniprogram_path: mp = '', target_url: url = '' } = item
  // Both are needed: an app id without a page falls through to the checks by code.
  if (appId && mp) return { mp, appId }
  // The program's record is spread after mp, so a page of its own would replace the item's.
  const program = SHORTCUT_MINI_PROGRAMS[code]
  // A mini program without a page isn't opened; then its address serves.
  if (program) return { mp, ...program, h5: url }
  // The page is still the item's; only the tab is added.
  if (code === 'zixuan') return parseInfoToUrl({ path: url, query: { gotoTab: 'chosen' } })
  // For this code and the next, a fixed page replaces the item's own address.
  if (code === 'wenjianlicai') return onSite(`${STEADY_AREA}steady/index`)
  if (code === 'licai') return onSite(`${STEADY_AREA}long-term/index`)
  return url
}

/** Row and column, from "1-1". */
const formatGridPosition = (index: number) => `${Math.floor(index / 5) + 1}-${(index % 5) + 1}`

/**
 * The reported position is the index in the list as passed in: index 6 gives floor(6 / 5) + 1 and
 * 6 % 5 + 1, so "2-2". Number(isNewUser) picks 0 or 1 from the pair of locations; a location from
 * the service comes first, and an unknown code without one reports an empty string.
 */
export const formatShortcutList = (items: ShortcutItem[], isNewUser: boolean, planId: string) =>
  items.map((item, index): GridEntry => {
    const { code = '', name } = item
    return {
      link: linkOf(item),
      iconClass: SHORTCUT_ICON_CODES.includes(code) ? `icon-${code}` : '',
      title: name,
      iconUrl: item.icon_url,
      code,
      hottag: 'index_index.c-icon-text-nav.entrance',
      dataStatConfig: {
        tg_id: planId,
        sub_type2: item.location || (LOCATION_IDS[code]?.[Number(isNewUser)] ?? ''),
        type: code,
        v1: name,
        v3: code,
        im: formatGridPosition(index),
        v4: planId,
        fpath: TAB_DP_CONFIG.today.FPATH,
      },
    }
  })
