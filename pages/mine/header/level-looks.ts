import { circle } from '@/ui/assets/shapes'
import { MemberLevel } from '@/vrn-api/constants/member-levels'
import { toStyleKey, type StyleKey } from '../store'

const { huangjin, bojin, zuanshi, heijin } = MemberLevel

interface LevelLook {
  /** Of the member card, and of the band in which it goes on behind the asset card's corners. */
  ground: Record<string, string>
  /** Colours of the card's title, of its privilege text and of its arrow. */
  title: string
  privilege: string
  arrow: string
  /** The emblem's outline on a grid of 24, and its colours from top to bottom. */
  logo: readonly [path: string, top: string, bottom: string]
  /** Of the older layout's pill; `light` is the opacity of its sweep. */
  bubble: { ground: Record<string, string>; text: string; light: number }
}

const gradient = (steps: string) => ({ backgroundImage: `linear-gradient(${steps})` })

const SHIELD = 'M12 2l8.5 3v6.5c0 5-3.3 8.7-8.5 10.5c-5.2-1.8-8.5-5.5-8.5-10.5v-6.5z'
const HEXAGON = 'M12 1.8l9 5.1v10.2l-9 5.1l-9-5.1v-10.2z'
const GEM = 'M6.5 3.5h11l5 6.3l-10.5 12l-10.5-12z'
const CROWN = 'M2 5.5l5.3 3.2l4.7-6.2l4.7 6.2l5.3-3.2l-1.8 15.5h-16.4z'

/** The levels below gold look alike. */
const LEVEL_LOOKS: Record<StyleKey, LevelLook> = {
  default: {
    ground: { backgroundColor: '#2470eb' },
    title: '#ffffff',
    privilege: '#ffffffcc',
    arrow: '#ffffff',
    logo: [SHIELD, '#c9d7f0', '#8399c4'],
    // The pill is light by night too: a value beside black keeps its colour.
    bubble: { ground: gradient('269.3deg, #ced0d9 0%, #e9eaec 100%'), text: '#000000a5', light: 1 },
  },
  [huangjin]: {
    ground: gradient('103.24deg, #e0b68a 0%, #ffe2be 26.18%, #edc090 62.97%, #e1ae80 98.14%'),
    title: '#553f2d',
    privilege: '#593d27cc',
    arrow: '#593d27',
    logo: [circle(12, 12, 10), '#d19a55', '#9a642f'],
    bubble: { ground: gradient('270deg, #ffd5aa 0%, #fff3e3 100%'), text: '#845837', light: 1 },
  },
  [bojin]: {
    ground: gradient('82.74deg, #374691 0%, #5864c4 33.21%, #3d407c 60.5%, #1a173c 98.16%'),
    title: '#afbcff',
    privilege: '#8f93d1cc',
    arrow: '#7074a8',
    logo: [HEXAGON, '#e0d8ff', '#8f9bf0'],
    bubble: {
      ground: gradient('-90deg, #322871 0%, #343a73 40%, #3f489a 100%'),
      text: '#e0d8ff',
      light: 0.5,
    },
  },
  [zuanshi]: {
    ground: gradient('109.61deg, #13418f 0%, #072558 43.46%, #07103b 70.92%, #081025 85.89%'),
    title: '#afbcff',
    privilege: '#6676afcc',
    arrow: '#6676af',
    logo: [GEM, '#f2f6ff', '#7c9bff'],
    bubble: {
      ground: gradient('293.27deg, #0e2058 4.06%, #28356d 39.48%, #4e61bf 100%'),
      text: '#f9faff',
      light: 0.5,
    },
  },
  [heijin]: {
    ground: gradient(
      '72.4deg, #120e0b 3.92%, #100d09 20.41%, #231c14 29.6%, #463523 44.25%, #211b17 59.52%, ' +
        '#1e1a11 77.5%, #271f14 94.16%, #1d1912 100%',
    ),
    title: '#dda067',
    privilege: '#d3b59fcc',
    arrow: '#d3b59f',
    logo: [CROWN, '#ffddbe', '#c98a4e'],
    bubble: { ground: gradient('270deg, #323232 0%, #525252 100%'), text: '#ffddbe', light: 0.5 },
  },
}

/** Takes any value: a saved level may be one that this version has no look for. */
export const lookOf = (level: unknown) => LEVEL_LOOKS[toStyleKey(level)]

export const memberLevelNames: Record<string, string | undefined> = {
  [MemberLevel.not]: '非会员',
  [MemberLevel.putong]: '普通会员',
  [MemberLevel.baiyin]: '白银会员',
  [huangjin]: '黄金会员',
  [bojin]: '铂金会员',
  [zuanshi]: '钻石会员',
  [heijin]: '黑金会员',
}
