// Short ways to write the trees of template columns, and the pieces that sample columns share.
import type { Fund as InventedFund } from '../funds/funds'
import type { TemplateContent } from './sample'

type Props = Record<string, unknown>

interface Node {
  type: string
  props?: Props
  class?: string[]
  children?: Node[]
  /**
   * A value left for the page to work out: the function and its arguments, and the prop that takes
   * the result, such as dataLink in fundArea or color in rateText.
   */
  fun?: { name: string; args: unknown; key?: string }
}

/** The preview has a drawing of this name. */
export const picture = (name: string) => `https://img.cdn.example.com/columns/${name}.png`

export const node = (type: string, props: Props): Node => ({ type, props })

/**
 * The extra props are spread last, so they can also replace the size or color given before them.
 */
export const text = (content: unknown, size = 28, color = 'black', more?: Props) =>
  node('t', { content, size, color, ...more })

/**
 * Splitting an empty text gives one empty class; the filter drops it, and those that doubled
 * spaces would leave.
 */
export const box = (classes: string, ...children: Node[]): Node => ({
  type: 'div',
  class: classes.split(' ').filter(Boolean),
  children,
})

export const card = (header: Props, ...children: Node[]): Node => ({
  type: 'layout',
  props: { header },
  children,
})

export const template = (
  motherBoardComponentId: 312 | 253,
  templateId: number,
  item: object,
): TemplateContent => ({ template: { motherBoardComponentId, templateId, item } })

export const moreLink = (dataLink: string, more?: Props) => ({
  dataLink,
  dataStat: 'c-column.column_more',
  ...more,
})

/**
 * Reports count tabs from 1, so three texts give item=1 to item=3. The extra props are the same on
 * each tab.
 */
export const tabs = (texts: string[], more?: Props) =>
  texts.map((text, index) => ({
    text,
    dataStat: 'c-column.column_tab',
    dataStatConf: `item=${index + 1}`,
    ...more,
  }))

export const button = (btnText: string, more?: Props) =>
  node('button', { btnText, theme: 'column-main', shape: 'round', size: 'medium', ...more })

/** With hairlines between them. */
export const list = (rows: Node[]) =>
  box(
    '',
    ...rows.flatMap((row, index) => (index ? [node('divider', { size: 1, space: 28 }), row] : row)),
  )

export interface Fund {
  code: string
  spid?: string
  name: string
  /** In percent, and the time that it is for. */
  rate: [value: string, period: string]
  facts: string[]
  tag?: [text: string, theme: string]
}

/**
 * Only a gain needs its sign added: 1.5 becomes "+1.50" and -0.3 becomes "-0.30", while zero or a
 * missing rate gives "0.00". The percent sign is left to rateText. The facts aren't known here, so
 * the caller must add them before the result can go to fundRow.
 */
export const withYearRate = ({
  code,
  spid,
  name,
  rate = 0,
}: InventedFund): Omit<Fund, 'facts'> => ({
  code,
  spid,
  name,
  rate: [`${rate > 0 ? '+' : ''}${rate.toFixed(2)}`, '近一年涨跌幅'],
})

/** Reports a fund and opens its page, whose address the page works out. */
export const fundArea = (
  { code, spid = '1800007030' }: Pick<Fund, 'code' | 'spid'>,
  ...children: Node[]
): Node => ({
  type: 'cDiv',
  props: { padding: [24, 28], dataStat: 'c-column.column_fund', dataStatConf: { fu_cd: code } },
  fun: { name: 'getFundUrl', args: { fund_code: code, spid }, key: 'dataLink' },
  children,
})

/**
 * The percent sign goes only into the shown content; the color function gets the bare rate, with
 * its sign.
 */
export const rateText = (rate: string, size: number): Node => ({
  type: 'text',
  props: { content: `${rate}%`, size, isNumber: true, isBold: true },
  fun: { name: 'getRateTextColor', args: rate, key: 'color' },
})

/**
 * The name is held to one line, and the tag follows it only if the fund has one.
 */
export const fundName = ({ name, tag }: Pick<Fund, 'name' | 'tag'>) =>
  box(
    'w-flex-y-center',
    text(name, 28, 'black', {
      isBold: true,
      lineClamp: 1,
      className: ['w-flex-shrink', 'w-mr-12r'],
    }),
    ...(tag ? [node('tag', { text: tag[0], theme: tag[1] })] : []),
  )

/**
 * The rate with its period comes first, then the name above the facts. All of it lies inside
 * fundArea, so the row as a whole carries the report fields and the link.
 */
export const fundRow = (fund: Fund) =>
  fundArea(
    fund,
    box(
      'w-flex w-items-end',
      box('w-w-196r', rateText(fund.rate[0], 40), text(fund.rate[1], 22, 'black2')),
      box('w-flex-1', fundName(fund), box('w-mt-8r', node('textDivider', { textArr: fund.facts }))),
    ),
  )
