import { MemberLevel } from '@/vrn-api/constants/member-levels'

const { huangjin, bojin, zuanshi, heijin } = MemberLevel

interface LevelLook {
  /** Of the member card, and of the band in which it goes on behind the asset card's corners. */
  ground: Record<string, string>
  /** Colours of the card's title, of its privilege text and of its arrow. */
  title: string
  privilege: string
  arrow: string
}

const gradient = (steps: string) => ({ backgroundImage: `linear-gradient(${steps})` })

/** The levels below gold look alike. */
export const LEVEL_LOOKS = {
  default: {
    ground: { backgroundColor: '#2470eb' },
    title: '#ffffff',
    privilege: '#ffffffcc',
    arrow: '#ffffff',
  },
  [huangjin]: {
    ground: gradient('103.24deg, #e0b68a 0%, #ffe2be 26.18%, #edc090 62.97%, #e1ae80 98.14%'),
    title: '#553f2d',
    privilege: '#593d27cc',
    arrow: '#593d27',
  },
  [bojin]: {
    ground: gradient('82.74deg, #374691 0%, #5864c4 33.21%, #3d407c 60.5%, #1a173c 98.16%'),
    title: '#afbcff',
    privilege: '#8f93d1cc',
    arrow: '#7074a8',
  },
  [zuanshi]: {
    ground: gradient('109.61deg, #13418f 0%, #072558 43.46%, #07103b 70.92%, #081025 85.89%'),
    title: '#afbcff',
    privilege: '#6676afcc',
    arrow: '#6676af',
  },
  [heijin]: {
    ground: gradient(
      '72.4deg, #120e0b 3.92%, #100d09 20.41%, #231c14 29.6%, #463523 44.25%, #211b17 59.52%, ' +
        '#1e1a11 77.5%, #271f14 94.16%, #1d1912 100%',
    ),
    title: '#dda067',
    privilege: '#d3b59fcc',
    arrow: '#d3b59f',
  },
} satisfies Record<string, LevelLook>

export type StyleKey = keyof typeof LEVEL_LOOKS

/** Only a number counts as a level: the text "5" gets the default look. */
export const getStyleKey = (level: unknown): StyleKey =>
  typeof level === 'number' && level in LEVEL_LOOKS ? (level as StyleKey) : 'default'
