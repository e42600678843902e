// What the head of a column says. Servers send it, or a card makes it up.

type Style = Record<string, unknown>

interface Reported {
  dataStat?: string
  /** A record, its JSON text, or pairs such as "a=1&b=2". */
  dataStatConf?: string | Record<string, unknown>
}

export interface ColumnTab extends Reported {
  text?: string
  /** A class for while it is active, such as "tab-active-orange". */
  themeCustom?: string
}

interface ColumnLink extends Reported {
  text?: string
  dataLink?: string
  dataLinkDomain?: string
  /** A page of the mini program `appId`. */
  mp?: string
  appId?: string
  /** Under a caps label, too, it leads to the mini program. */
  jumpMp?: boolean
}

export interface ColumnHeader {
  /** Without one there is no head at all. */
  title?: string
  titleStyleObject?: Style
  desc?: string
  /** Only under a caps label. */
  descClass?: string | string[]
  /** Of the whole card. */
  styleObject?: Style
  link?: ColumnLink
  tabs?: ColumnTab[]
  tabsBoxStyle?: Style
  /** At first. */
  activeTab?: number
  /** A line of facts in place of the description; `star` holds the addresses of pictures. */
  steady?: { desc?: string; descValue?: string; subDesc?: string; star?: string[] }
  /** A label before the title: one of ours by its number, or a text. */
  capsType?: number | string
  capsTheme?: string
  /** In place of that label. */
  capsImg?: { imgSrc?: string; imgWidth?: number; imgHeight?: number }
  hideBorder?: boolean
  hideBorderShadow?: boolean
  hideDivider?: boolean
}

/** From number 1 on. */
const CAPS_LABELS = [
  '选行业',
  '选热门',
  '选稳增长',
  '选绩优',
  '选赛道',
  '选避风港',
  '选海外',
  '选高分红',
  '投中国',
  '跟投“国家队”',
  '投黄金',
  '看热点',
  '选榜单',
  '投红利',
  '投海外',
]

/** None for a plain head. */
export function getCapsLabel({ capsType }: ColumnHeader): string | undefined {
  const isText = typeof capsType === 'string' && Number.isNaN(Number(capsType))
  return isText ? capsType : CAPS_LABELS[Number(capsType) - 1]
}

export const getTabs = (header?: ColumnHeader) => (Array.isArray(header?.tabs) ? header.tabs : [])
