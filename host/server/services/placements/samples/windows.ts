// What opens over a page: pictures and animations of operators, and the greetings for members.
import type { ComponentContent, Sample } from '../sample'

const CDN = 'https://res.cdn.example.com'

const HOME = { page: '100000000189', position: '1000000001890001' }
const NEW_USERS_HOME = { page: '100000000190', position: '1000000001900001' }
/**
 * This page is also the one on which `placesOf` puts samples without places. Those positions end
 * in a plan id, a number without leading zeros, so none of them equals the ending 0200.
 */
const GALLERY = { page: '100000000109', position: '1000000001090200' }

const linkTo = (jump_url: string) => ({ is_need_jmp: 1, jump_url })

const PICTURE = {
  componentId: 620,
  base: {
    img_url: `${CDN}/window-saving.png`,
    actInfo: '12-30517-k3f9',
    ...linkTo('/pages/fund/saving-plan/index'),
  },
}

const ANIMATION = {
  componentId: 621,
  base: {
    anim_data_obj: { json_url: `${CDN}/window-gold-week.json` },
    loop: true,
    ...linkTo('/pages/fund/gold/index'),
  },
}

const NOTICE = { componentId: 1005, base: { img_url: `${CDN}/window-notice.png` } }

/**
 * Copies the animation's base and adds a still picture to it; `ANIMATION` itself stays without
 * one.
 */
const STILL = {
  componentId: 621,
  base: { ...ANIMATION.base, default_img_url: `${CDN}/window-gold-still.png` },
}

const nickname = '林小满'
const MEMBER = { member_type: 4, member_name: '铂金会员', nickname }

/**
 * Spreading an undefined `gift` adds nothing, so the plain birthday has no `prize_id` key at all.
 */
const birthday = (gift?: object) => ({
  componentId: 609,
  third: { vrn_apl_member_prize: { ...MEMBER, ...gift } },
})

/**
 * `$nickname$` stands in an ordinary string and is sent literally; the name itself travels in the
 * member data under `third`.
 */
const MEMBER_DAY = {
  componentId: 678,
  base: {
    mainTitle: '$nickname$，会员日快乐',
    jsonUrl: `${CDN}/window-member-day.json`,
    loop: '1',
    jumpUrl: '/pages/vip/member-day/index',
  },
  third: { vrn_apl_member_prize: MEMBER },
}

/**
 * Each row holds the sample's name, member type, member name and number of privileges. `as const`
 * keeps the rows as tuples; without it the type would widen to string or number, and the sum for
 * the plan id wouldn't type-check.
 */
const LEVELS = [
  ['gold', 3, '黄金会员', 6],
  ['platinum', 4, '铂金会员', 9],
  ['diamond', 5, '钻石会员', 12],
  ['black-gold', 6, '黑金会员', 16],
] as const

/**
 * `more` is spread last and replaces whole fields: a sample that passes `places` leaves the
 * gallery instead of standing in both. Those left in the gallery share one position.
 */
const sample = (
  name: string,
  planId: number,
  content: ComponentContent,
  more?: Partial<Sample>,
): Sample => ({
  name: `window-${name}`,
  planId,
  contents: [content],
  places: [GALLERY],
  openedBy: 'item',
  ...more,
})

/** Their plan ids end in the window's type and the level. */
const upgrades = (['upgrade', 'trial'] as const).flatMap((kind, index) =>
  LEVELS.map(([name, member_type, member_name, privilege_count]) => {
    const windowType = index + 1
    const member = { member_type, member_name, nickname, privilege_count }
    const content = {
      componentId: 592,
      base: { windowType },
      third: { vrn_apl_member_upgrade: member },
    }
    // A platinum trial has window type 2 and level 4, so 59200 + 20 + 4 = 59224. Levels have to
    // stay below 10: level 13 of type 1 would get 59223, the id of level 3 of type 2.
    const planId = 59200 + windowType * 10 + member_type
    return sample(`${kind}-${name}`, planId, content, { lastText: member_name })
  }),
)

export const WINDOWS: Sample[] = [
  sample('picture', 62001, PICTURE),
  sample('picture-at-home', 62002, PICTURE, {
    places: [HOME],
    openedBy: 'position',
    rules: { dailyLimit: { plan: 1 } },
  }),
  sample('notice', 100501, NOTICE, { openedBy: 'nothing', rules: { dailyLimit: { plan: 2 } } }),
  sample('animation', 62101, ANIMATION),
  sample('animation-at-home', 62102, ANIMATION, {
    places: [NEW_USERS_HOME],
    openedBy: 'plan',
    isDraft: true,
  }),
  sample('animation-as-picture', 62103, STILL, { openedBy: 'nothing' }),
  sample('birthday', 60901, birthday(), { lastText: '收下祝福' }),
  sample('birthday-gift', 60902, birthday({ prize_id: 'B2026' }), { lastText: '去拆礼物' }),
  sample('member-day', 67801, MEMBER_DAY, { lastText: '会员日快乐' }),
  ...upgrades,
]
