// The colours of the system by the words that pages and servers use for them. Numbers are the host's
// form, 0xAARRGGBB; texts stand where components hand them to an inline style.

/** By day and, where it differs, at night. The night replaces a colour wherever it stands. */
export type Shade = readonly [day: number, night?: number]

/** Texts and icons. Rises are red, falls are green. */
export const TEXT = {
  black: [0xff000000, 0xffffffff],
  black1: [0xa6000000, 0x66ffffff],
  black2: [0x66000000, 0x66ffffff],
  black3: [0x33000000, 0x33ffffff],
  white: [0xffffffff],
  white1: [0xccffffff],
  white2: [0x66ffffff],
  white3: [0x4dffffff],
  haze: [0x99163678, 0x66ffffff],
  red: [0xffed5454],
  green: [0xff43a047],
  orange: [0xfff86e21],
  blue: [0xff2470eb],
  link: [0xff526896],
} satisfies Record<string, Shade>

/* @__NO_SIDE_EFFECTS__ */
const toText = ([day]: Shade) => `#${day.toString(16).slice(2).toUpperCase()}`

/** Rises and falls for inline styles, pictures and charts. `${RISE}1a` is a pale ground. */
export const RISE = toText(TEXT.red)
export const FALL = toText(TEXT.green)

// Further shades of both, which no opacity gives. Another red or green above needs others here.
export const BRIGHT_RISE = '#FA6B69'
export const PALE_RISE = '#FDEBE9'

/** Bars of a chart, and what fills the space between them and its edge by day and at night. */
export const CHART = {
  rise: { bar: '#F17270', base: ['#FEF2F1', '#2D2020'] },
  fall: { bar: FALL, base: ['#EBF5EC', '#1B251C'] },
}

/** How much a text matters, as words of `TEXT` for light ground and for ground that is always dark. */
export const EMPHASIS = {
  important: ['black', 'white'],
  normal: ['black1', 'white1'],
  secondary: ['black2', 'white2'],
  third: ['black3', 'white3'],
} as const

/** What texts stand on. */
export const BACKGROUND = {
  transparent: [0],
  white: [0xffffffff, 0xff171717],
  popups: [0xfffafcff, 0xff171717],
  page: [0xfff7f7f7, 0xff000000],
  veil: [0xe6ffffff, 0xe6000000],
  border: [0x1a000000, 0x1affffff],
  gray: [0x0d000000, 0x0dffffff],
  frame: [0x08000000, 0x08ffffff],
  blue: [0xff2470eb],
  'blue-100': [0xffedf5ff, 0x0dffffff],
  red: [0xffed5454],
  'red-200': [0xfffcd9d7],
  green: [0xff43a047],
  orange: [0xfff86e21],
  'light-orange': [0xfffcf0e6],
  link: [0xff526896],
} satisfies Record<string, Shade>

/** Borders. */
export const LINE = {
  gray: [0x1a000000, 0x1affffff],
  blue: [0xff2470eb],
} satisfies Record<string, Shade>

/** Stops of gradients that have a look of their own at night; the others go by `BACKGROUND`. */
export const GRADIENT_STOP = {
  blue: [0xff2470eb, 0xff16438d],
} satisfies Record<string, Shade>

type LabelColours = Record<string, { ground: readonly string[]; text: readonly string[] }>

/** Labels of `tag` and of rich text: ground and text, each by day and at night. */
export const TAG_THEMES = {
  default: { ground: ['#ededed', '#2E2E2E'], text: ['#757575', '#999999'] },
  pink: { ground: ['#fdebe9', '#462D2B'], text: ['#eb2f2f', '#E58080'] },
  orangeDeep: { ground: ['#ee7000', '#ee7000'], text: ['#ffffff', '#ffffff'] },
  orange: { ground: ['#fcf0e6', '#473220'], text: ['#ee7000', '#E09A6E'] },
  blue: { ground: ['#e9f0fd', '#232E43'], text: ['#2470EB', '#7FA3DE'] },
  green: { ground: ['#ecf6ed', '#273529'], text: ['#43a047', '#74B077'] },
} satisfies LabelColours

/** Labels of `u-tag`, which is gray unless told otherwise. */
export const BADGE = {
  blue: TAG_THEMES.blue,
  orange: { ground: TAG_THEMES.orange.ground, text: ['#FA6525', '#E09A6E'] },
  red: { ground: ['#ED5454', '#ED5454'], text: ['#fff', '#fff'] },
  pink: TAG_THEMES.pink,
  gray: { ground: ['#F2F2F2', '#2E2E2E'], text: ['#00000066', '#999999'] },
  green: TAG_THEMES.green,
  darkblue: { ground: ['#2470EB', '#16438D'], text: ['#fff', '#fff'] },
  yellow: { ground: ['#fff', '#2E2E2E'], text: ['#F3B13E', '#F3B13E'] },
} satisfies LabelColours

/** Runs of rich text, by day and at night. The host reads eight digits as #AARRGGBB here. */
export const TEXT_COLORS = {
  default: ['#000000', '#ffffff'],
  black: ['#000000', '#ffffff'],
  black1: ['#A5000000', '#66FFFFFF'],
  black2: ['#66000000', '#66FFFFFF'],
  black3: ['#33000000', '#33FFFFFF'],
  red: ['#f5222d', '#f5222d'],
  green: ['#52c41a', '#52c41a'],
  link: ['#1890ff', '#1890ff'],
  orange: ['#faad14', '#faad14'],
  blue: ['#1890ff', '#1890ff'],
  white: ['#ffffff', '#ffffff'],
  white1: ['#CCFFFFFF', '#CCFFFFFF'],
  white2: ['#66FFFFFF', '#66FFFFFF'],
  white3: ['#4CFFFFFF', '#4CFFFFFF'],
} as const

/** Words that `u-icon` takes for its colour. */
export const ICON_COLORS = {
  black: '#000',
  'dark-gray': 'rgba(0,0,0,0.4)',
  gray: 'rgba(0,0,0,0.2)',
  blue: '#2470EB',
  link: '#526896',
  white: '#fff',
  'light-white': 'rgba(255,255,255,0.6)',
  red: '#ED5454',
  orange: '#FA6525',
  green: '#43A047',
} as const

/** Of a button: its ground, or ground, text and border. */
type ButtonColour = string | readonly [ground: string, text: string, border?: string]

/** Buttons that stand out. */
export const themeMapMain: Record<string, ButtonColour | undefined> = {
  blue: '#2470EB',
  red: '#ED5454',
  green: '#07C160',
  gold: 'linear-gradient(130.2deg, #deb575 0%, #b98e4e 100%)',
  metalgold: 'linear-gradient(90deg, #D9AE86 0%, #BA7B41 100%)',
  'gd-product': ['linear-gradient(45deg, #FFC793 0%, #E3A163 100%)', '#723701'],
  yellow: '#F2B100',
  'light-yellow': ['#FFDF6D', '#743200', 'transparent'],
}

/** All other buttons; a single colour is that of text and border. */
export const themeMapSub: Record<string, ButtonColour | undefined> = {
  blue: '#2470EB',
  red: '#ED5454',
  green: ['#f2f2f2', '#07C160', '#f2f2f2'],
  gold: '#CB8B2A',
  metalgold: '#834E21',
  'gd-product': '#CB8B2A',
  gray: ['', '#000', '#ccc'],
  'gray-blue': ['#f2f2f2', '#2470EB', '#f2f2f2'],
  yellow: ['#FFF', '#F2B100', '#FFF'],
  'gray-yellow': ['#f2f2f2', '#F2B100', '#f2f2f2'],
  'trans-white': ['transparent', 'white', 'white'],
  'light-yellow': ['#f2f2f2', '#733200', 'transparent'],
}

/** What secondary buttons take at night, where their colours are too pale or too dark for it. */
export const SUB_AT_NIGHT: Record<string, string | undefined> = {
  '#f2f2f2': '#2E2E2E',
  '#FFF': '#171717',
  '#ccc': '#555',
  '#834E21': '#D9AE86',
  '#733200': '#D9AE86',
}

/** How dear an index is, from cheap to dear, and what is left of the scale. */
export const VALUATION = {
  low: '#8EC691',
  normal: '#7CA9F3',
  high: '#F49898',
  rest: '#E5E5E5',
} as const
