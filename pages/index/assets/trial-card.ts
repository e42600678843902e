/*
 * Builds the asset card for trial gold from two sources, the account's answer and the operators'
 * placement. One function settles the card's state, where waiting profit goes before an offer, and
 * an offer before a running or idle account. The exported one then lays the link and the report
 * fields over that card. The day is passed in, so a profit answered on another day can be blanked.
 */
import { safeStringify } from '@/vrn-api/utils/json'
import { asRecord } from '@/vrn-api/utils/records'
import { formatAssetAmount, NO_AMOUNT, readCents } from '@/vrn-services/model/assets/amounts'
import { placementStat } from '@/vrn-services/model/toufang/placement-stat'
import type { PlacementData } from '@/vrn-services/model/toufang/records'
import { AssetFontClass, DEFAULT_ASSET_CARD, UPDATING, YESTERDAY, type AssetCard } from './card'
import type { TrialAccount } from './requests'

/** `ready` once the servers have answered, on the day `date`. */
export type TrialData = TrialAccount & { ready?: boolean; date?: string }
/** What operators offer as trial gold. */
type Activity = Partial<PlacementData>

export const TrialType = { Offered: '1', ProfitWaits: '3', Idle: '4' }
const BalanceStatus = { Running: 1, Over: 2 }

/** While it runs, by `profit_show_type`. */
const RUNNING: Record<string, { type: string; desc: string } | undefined> = {
  1: { type: '2', desc: YESTERDAY },
  2: { type: '7', desc: UPDATING },
  3: { type: '6', desc: '今日收益更新完成(元)' },
}

const DEFAULT_TRIAL_CARD: AssetCard = {
  ...DEFAULT_ASSET_CARD,
  type: TrialType.Idle,
  assetTitle: '我的体验金(元)',
}

/**
 * Missing, unreadable and negative amounts all become 0, so callers can test the result for truth
 * alone.
 */
const aboveZero = (amount: unknown) => Math.max(readCents(amount) ?? 0, 0)

/**
 * Profit counts ten times: a balance of 500,000 with a profit of -120,000 gives a size of
 * 1,200,000, hence SMALL.
 */
function chooseFont(balance = 0, profit = 0) {
  const size = Math.max(balance, 10 * Math.abs(profit))
  if (size >= 10_000_000) return AssetFontClass.MINI
  return size >= 1_000_000 ? AssetFontClass.SMALL : undefined
}

function describeState(trial: TrialData, activity: Activity, today: string): AssetCard {
  const balance = trial.total_balance ?? 0
  const recent = trial.recent_profit ?? 0
  // What was answered on another day is the profit of other days.
  const profit = trial.date && trial.date !== today ? NO_AMOUNT : formatAssetAmount(recent, true)
  const card = {
    type: TrialType.Idle,
    assetTitle: '我的理财金(元)',
    assetNumber: formatAssetAmount(balance),
    fontClass: chooseFont(readCents(balance), readCents(recent)),
    profitArray: [{ desc: YESTERDAY, profit }],
  }

  const status = Number(trial.balance_status)
  const prize = aboveZero(trial.total_usable_prize_amt)
  // With a prize of 0 an ended account falls through, so that an offer can still be shown.
  if (status === BalanceStatus.Over && prize) {
    return {
      ...card,
      type: TrialType.ProfitWaits,
      assetTitle: '理财金待领取收益(元)',
      assetNumber: formatAssetAmount(prize, true),
      tagTitle: '待领取',
      btnTitle: '立即领取收益',
    }
  }

  const { actionTitle, actionAmount, btnTxt } = asRecord(activity.contentBaseData)
  const { state, amount } = asRecord(activity.thirdData?.trial_fund_act)
  // The first amount counts only at state 1 and above 0; otherwise the placement's own amount
  // decides. State 1 with amount 0 and an actionAmount of 88 offers the 88.
  const offer = (Number(state) === 1 && aboveZero(amount)) || aboveZero(actionAmount)
  if (offer) {
    return {
      ...card,
      type: TrialType.Offered,
      assetTitle: `${actionTitle || '待领取理财金'}(元)`,
      assetNumber: formatAssetAmount(offer),
      btnTitle: btnTxt || '领取赚收益',
    }
  }

  // Without the account's answer its balance is unknown, and not 0.
  if (!trial.ready) return DEFAULT_TRIAL_CARD
  // A missing show type counts as 1. One outside 1 to 3 finds no entry, and the card stays idle
  // with its balance.
  const running = status === BalanceStatus.Running && RUNNING[trial.profit_show_type ?? 1]
  if (!running) return card
  const { type, desc } = running
  return { ...card, type, tagTitle: '体验中', profitArray: [{ desc, profit }] }
}

/** The card of the trial gold. `usualStat` is reported while no placement stands behind it. */
export function buildTrialCard(
  trial: TrialData,
  activity: Activity,
  { today, usualStat }: { today: string; usualStat: string },
): AssetCard {
  // A placement alone is enough to go on, as its offer does not depend on the account's answer.
  if (!trial.ready && !activity.componentId) return DEFAULT_TRIAL_CARD
  const isPlaced = activity.dpId && activity.opId
  return {
    ...describeState(trial, activity, today),
    btnLink: activity.contentBaseData?.jumpUrl,
    stat: 'c-assets-header.tyj_asset',
    statConf: isPlaced ? safeStringify(placementStat(activity, activity.qvsColumnData)) : usualStat,
  }
}
