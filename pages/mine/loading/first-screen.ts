// Takes the first screen into the stores. What it lacks stays as it is.
import { asRecord, toRecords } from '@/vrn-api/utils/records'
import { useUserStore } from '@/vrn-services/model/assets/user-store'
import { platform } from '../platform'
import type { AnalysisItem, CoreAnswer, FirstScreen } from '../requests'
import { toStyleKey, useMinePageStore } from '../store'
import type { AnalysisEntry } from '../facts/config'
import { UserExistFlag } from '../facts/constants'
import { ANALYSIS_ICONS } from '../facts/pictures'
import { MINE_STAT_CONFIG, statOf } from '../facts/stats'

type IsInExperiment = (id: string) => boolean

const MEMBER_CENTRE = '会员中心'

function handleHeaderInfo({ user_info: user }: FirstScreen) {
  // A missing flag leaves the saved user as it is. The text '0' passes, being a non-empty string.
  if (!user?.is_user_exist) return
  useUserStore().updateUserInfo({
    name: user.name ?? '',
    firstName: user.first_name ?? '',
    gender: user.sex ?? '',
    vipLevel: user.vip_level ?? '',
    safeCard: { bankName: user.safe_card_bank_name ?? '', tail: user.safe_card_tail ?? '' },
    userType: user.is_user_exist === UserExistFlag.NEW ? '1' : '2',
  })
}

function handleMineVipInfo({ member_bubble, member_privilege, user_info }: FirstScreen) {
  const page = useMinePageStore()
  const { member_level, bubble_type, bubble_desc } = member_bubble ?? {}
  // Anything but a text counts as no description, so an object or a number never reaches the
  // bubble.
  const desc = typeof bubble_desc === 'string' ? bubble_desc : ''
  // One of the three is enough to count as member data. A level without a description, for
  // instance, sets the look and shows the usual title.
  if (member_level || bubble_type || desc) {
    page.mineVipInfo = { styleKey: toStyleKey(member_level), desc: desc || MEMBER_CENTRE }
    page.headerVipBubbleInfo = {
      vipLevel: member_level || 0,
      vipBubbleType: bubble_type || 0,
      vipBubbleDesc: desc,
    }
  } else if (user_info?.is_user_exist === UserExistFlag.NEW || !page.mineVipInfo.desc) {
    // With no member data, an existing user keeps the saved level: after a diamond level the page
    // stays dark. Only a new user, or a page without any title yet, falls back to the default
    // look.
    page.mineVipInfo = { styleKey: 'default', desc: MEMBER_CENTRE }
  }

  if (member_privilege?.item_key === 'privilege_data') {
    const { title, link, number } = member_privilege
    // Fills an empty title only; a saved title, link and number stay.
    page.vipPrivilegeInfo = { title: title ?? '', link: link ?? '', number: number ?? '' }
  } else page.vipPrivilegeInfo.title ||= '专享会员权益'
}

/** The new layout has its own pictures for two entries. */
function newLayoutIcon({ item_key, icon_link }: AnalysisItem) {
  // The report's picture is used even when the answer brings no icon, the profit's only when it
  // does.
  if (item_key === 'financial_report') return ANALYSIS_ICONS.report
  return item_key === 'profit_analysis' && icon_link ? ANALYSIS_ICONS.profit : icon_link
}

function handleAssetAnalysis(items: AnalysisItem[], isInExperiment: IsInExperiment) {
  const page = useMinePageStore()
  const { savingBillExperiment } = platform
  if (savingBillExperiment && isInExperiment(savingBillExperiment)) page.isSavingBillGray = true
  // Comes after the experiment's flag is set, so that flag is taken over even from an answer
  // without entries, while the entries that stand are kept.
  if (!items.length) return

  const isNewLayout = page.isMinePageNewVersion
  const profitLink = platform.profitAnalysisLink({ isNewLayout, isInExperiment })

  function isOffered({ item_key }: AnalysisItem) {
    if (item_key === 'financial_analysis') return !isNewLayout
    if (item_key !== 'saving_bill') return true
    // Where the platform names no experiment, the new layout offers the saving bill to everyone;
    // the older layout never does.
    return isNewLayout && (!savingBillExperiment || page.isSavingBillGray)
  }

  // An empty `profitLink` falls through to the entry's own link, and entries of other kinds always
  // keep theirs.
  const toEntry = (item: AnalysisItem): AnalysisEntry => ({
    item_key: item.item_key,
    title: item.title,
    link: (item.item_key === 'profit_analysis' && profitLink) || item.link,
    icon: isNewLayout ? newLayoutIcon(item) : item.icon_link,
    stat: statOf(MINE_STAT_CONFIG.AssetAnalysis, item.item_key),
    showText: item.show_text,
  })

  page.assetAnalysisList = items.filter(isOffered).map(toEntry)
  if (page.assetAnalysisList.length === 3) page.isAssetAnalysisThreeCol = true
}

/** Without an answer only what stands nowhere yet gets its usual text. */
export function applyFirstScreen({ core_data, frontEndGrayResult = [] }: CoreAnswer = {}) {
  const screen: FirstScreen = asRecord(core_data)
  handleHeaderInfo(screen)
  // The newer field wins as soon as it is there, even as an empty list; the older one counts only
  // when it is null or absent.
  handleAssetAnalysis(toRecords(screen.asset_analysis_v2 ?? screen.asset_analysis), (id) =>
    frontEndGrayResult.some(({ exp_id, isExpGroup }) => exp_id === id && isExpGroup),
  )
  handleMineVipInfo(screen)
}
