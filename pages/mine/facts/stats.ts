/** An entry without a name sends no report. */
export interface Stat {
  clickStat?: string
}

/**
 * The undefined makes readers allow for a key that the group lacks; a plain string index would be
 * typed as found.
 */
type Group = Record<string, Stat | undefined>

/**
 * Puts the section's prefix before each action: 'p-mine-score' with { my_score: 'score' } gives {
 * my_score: { clickStat: 'p-mine-score.score' } }.
 */
const group = (prefix: string, actions: Record<string, string>): Group =>
  Object.fromEntries(
    Object.entries(actions).map(([key, action]) => [key, { clickStat: `${prefix}.${action}` }]),
  )

/**
 * One action makes two names: 'huoqizichan' ends in '.huoqizichan' and '.add_huoqizichan'.
 * `buildThreeMoneyList` hands both on as `stat`, next to `hasAsset`.
 */
const category = (action: string) => ({
  clickStat: `p-mine-three-money.${action}`,
  emptyClickStat: `p-mine-three-money.add_${action}`,
})

/** The names of the click reports, by section and by the key of an entry. */
export const MINE_STAT_CONFIG = {
  TotalAsset: {
    /** Open or closed. */
    clickEye: 'p-mine-total-asset.zichanxianshi',
    clickAsset: 'p-mine-total-asset.zongzichan',
    clickProfit: 'p-mine-total-asset.zuorishouyi',
  },
  ThreeMoney: {
    current: category('huoqizichan'),
    steady: category('wenjianzichan'),
    advanced: category('jinjiezichan'),
  },
  AssetAnalysis: group('p-mine-asset-analysis', {
    profit_analysis: 'shouyifenxi',
    financial_report: 'licaibaogao',
    financial_analysis: 'chaizhifen',
    saving_bill: 'shengqianzhangdan',
  }),
  ScoreInfo: group('p-mine-score', { my_score: 'score' }),
  ToolInfo: group('p-mine-tool-info', {
    favorite: 'zx',
    plbuy: 'dt',
    score: 'jf',
    coupon: 'kq',
    salary_financing: 'gzlc',
    repay_credit_card: 'repay_credit_card',
    repay_loan: 'repay_loan',
    dream_plan: 'mxjh',
    member_privilege: 'member_privilege',
    my_community: 'tlq',
    post: 'post',
    follow: 'follow',
  }),
  MoreInfo: {
    ...group('p-mine-more-info', {
      account_safe: 'Account_security',
      message_channel: 'message_manage',
      myService: 'myservice',
      feedback: 'experience_feedback',
      common_setting: 'common_setting',
      aboutus: 'about_vrn_app',
    }),
    ...group('public.public_parts', { vrn_app: 'app_download' }),
  },
}

/**
 * A missing or unknown key gives an empty Stat instead of undefined, so a caller can read
 * `clickStat` without a check.
 */
export const statOf = (names: Group, key = ''): Stat => names[key] ?? {}
