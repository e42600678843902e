// What the three member windows make of their record.
import { getDomain } from '@/vrn-api/app/domains'
import type { NavigateOptions } from '@/vrn-api/base/url'
import { MemberLevel } from '@/vrn-api/constants/member-levels'
import { fillContentTemplate } from '@/vrn-services/model/fill-template'
import { placementStat } from '@/vrn-services/model/toufang/placement-stat'
import type { Material, StatFields } from '@/vrn-services/model/toufang/records'
import { windowStat, type AnimationSource, type WindowData } from '../use-window-pop'

export interface MemberContent {
  animation: AnimationSource
  loop: boolean
  /** The texts over the animation. */
  title?: { text: string; ground?: string }
  button?: { text: string; icon?: string }
  /**
   * The upgrade window fills this and leaves out `title` and `button`.
   */
  upgrade?: { level: number; title: string; levelName: string; rights: string }
  /**
   * Where a tap leads. Without it a tap just reports and closes the window.
   */
  target?: NavigateOptions
  stat: StatFields
  /** For the log, when it can't start. */
  failure: string
}

/** Answers nothing when the record gives no reason for a window. */
export type MemberKind = (data: WindowData) => MemberContent | undefined

const resource = (file: string) => `${getDomain('vrn_res_cdn', true)}/${file}`
const GIFT_ICON = '/mb/resources/lottie/birthday-window/img_lihua.png'

const memberPage = (name: string) => ({
  path: `/h5/v6/pages/vip/${name}/index`,
  domainName: 'kelmorawm',
})

/** The level is part of the greeting from silver on. */
function greet(data: WindowData) {
  // A record without member data still gets a greeting: with no names at all it reads 亲爱的用户.
  const member: Material = data.thirdData?.vrn_apl_member_prize ?? {}
  const level = member.member_type ?? MemberLevel.not
  const levelName = member.member_name ?? ''
  const nickname = member.nickname ?? ''
  // With 铂金会员, level 4 and 小林 this is 铂金会员小林; at level 1 it is 小林 alone.
  const name = (level < MemberLevel.baiyin ? '' : levelName) + nickname
  const call = data.contentBaseData?.userCall || '亲爱的'
  // 用户 stands in when the record has neither name. A level name that is too low to be shown still
  // counts as one, so 普通会员 without a nickname gives a bare 亲爱的.
  return {
    member,
    greeting: `${call}${levelName || nickname ? name : '用户'}`,
    stat: placementStat(data, data.qvsColumnData, { v1: level }),
  }
}

export const birthdayWindow: MemberKind = (data) => {
  const { member, greeting, stat } = greet(data)
  const { prize_id } = member
  // `prize_id` decides button and target together, and the button's text goes into the report as
  // `v3`.
  const button = prize_id
    ? { text: '去拆礼物', icon: getDomain('img_cdn', true) + GIFT_ICON }
    : { text: '收下祝福' }
  // The time in the address makes it differ from call to call, so a copy cached under an earlier
  // address is not used.
  return {
    animation: { url: resource(`17515277815267612.json?t=${Date.now()}`) },
    loop: true,
    title: { text: greeting },
    button,
    target: prize_id ? { ...memberPage('birthday'), query: { prize_id } } : undefined,
    stat: { ...stat, v3: button.text },
    failure: '会员生日窗帘初始化失败',
  }
}

export const commonWindow: MemberKind = (data) => {
  const base = data.contentBaseData ?? {}
  // `||` rather than `??`, so that an empty `json_url` gives way to `jsonUrl`.
  const url = base.anim_data_obj?.json_url || base.jsonUrl || ''
  const inline = base.anim_data_obj?.json_data
  const { cumulative_profit: profit, unit } = data.thirdData?.summary_twenty_fifth_profit ?? {}
  // A review needs a profit other than 0. A missing one becomes NaN and also gives no window,
  // while -5 passes.
  if (!(url || inline) || (base.showReviewEarning && !Number(profit))) return

  const { member, greeting, stat } = greet(data)
  // Stricter than the check above: -5 opens the window but keeps the ground behind the title, and
  // 5 with a unit drops it.
  const showsReview = base.showReviewEarning && profit > 0 && unit
  // `loop` is on for the string '1' alone. A title template that comes out empty falls back to the
  // greeting.
  return {
    animation: { url, data: inline, mayLackSize: true },
    loop: base.loop === '1',
    title: {
      text: fillContentTemplate(base.mainTitle ?? '', member) || greeting,
      ground: showsReview ? undefined : resource('7ca318901435c027ebee1beb4679711d.png'),
    },
    target: base.jumpUrl ? { path: base.jumpUrl } : undefined,
    stat,
    failure: '会员通用窗帘初始化失败',
  }
}

/**
 * Also decides who gets an upgrade window: a level without an entry has none.
 */
const UPGRADE_FILES = new Map<number, string>([
  [MemberLevel.huangjin, '17514255352991263'],
  [MemberLevel.bojin, '17514255680636089'],
  [MemberLevel.zuanshi, 'e5d221a1cc85ab63668f4805555996d3'],
  [MemberLevel.heijin, '1751425607755654'],
])

/** The `windowType` of a level that is unlocked in advance. */
const TRIAL = 2

export const upgradeWindow: MemberKind = (data) => {
  const member: Material = data.thirdData?.vrn_apl_member_upgrade ?? {}
  // The map compares keys strictly, so a level that comes as '4' must become 4. A missing one
  // becomes NaN and finds no file.
  const level = Number(member.member_type)
  const file = UPGRADE_FILES.get(level)
  if (!file) return

  const { nickname, privilege_count: count } = member
  const levelName = member.member_name ?? ''
  const news = Number(data.contentBaseData?.windowType) === TRIAL ? '您已提前解锁' : '恭喜您升级为'
  // Without a nickname the title is the news alone, with no leading comma. A `count` that is
  // missing or 0 leaves `rights` empty.
  return {
    animation: { url: resource(`${file}.json`) },
    loop: false,
    upgrade: {
      level,
      title: nickname ? `${nickname}，${news}` : news,
      levelName,
      rights: count > 0 ? `立享全新升级${count}项会员权益` : '',
    },
    target: memberPage('index'),
    stat: { ...windowStat(data), v1: level, v2: levelName },
    failure: '会员升级/体验窗帘初始化失败',
  }
}
