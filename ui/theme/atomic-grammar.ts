// Reads classes that say what they do: "w-mt-12r" is a top margin of 12 design units.
import { BACKGROUND, LINE, TEXT, type Shade } from './palette'

type Style = Record<string, string | number>

/** None for a value that the utility doesn't know; an empty style for one that means nothing here. */
type Read = (value: string) => Style | undefined

const PREFIX = 'w-'

/** Servers name classes too, and every record answers to these words. */
const INHERITED = new Set(Object.getOwnPropertyNames(Object.prototype))

const NUMBER_FONT = { fontFamily: 'ZEDUDIR' }
const MEDIUM = { fontWeight: '500' }

/** "12r", "12rpx", "[12rpx]", "12", and the same with "-minus". */
const LENGTH = /^\[?(-?[\d.]+)(?:r|rpx)?\]?(-minus)?$/
/** Native views have no sizes relative to the screen or to a parent of unknown size. */
const RELATIVE = /^(full|screen|\[[\d.]+%\])$/

function readLength(value: string) {
  if (value === 'auto') return value
  const [, amount, isMinus] = LENGTH.exec(value) ?? []
  if (!amount) return undefined
  return Number(amount) && `${isMinus ? -amount : +amount}rpx`
}

const length =
  (...properties: string[]): Read =>
  (value) => {
    if (RELATIVE.test(value)) return {}
    const size = readLength(value)
    if (size === undefined) return undefined
    return Object.fromEntries(properties.map((property) => [property, size]))
  }

/** The utilities "m", "mx", "my", "mt" … or the same with "p". */
const spacing = (letter: string, name: string) => ({
  [letter]: length(`${name}Top`, `${name}Right`, `${name}Bottom`, `${name}Left`),
  [`${letter}x`]: length(`${name}Left`, `${name}Right`),
  [`${letter}y`]: length(`${name}Top`, `${name}Bottom`),
  [`${letter}t`]: length(`${name}Top`),
  [`${letter}r`]: length(`${name}Right`),
  [`${letter}b`]: length(`${name}Bottom`),
  [`${letter}l`]: length(`${name}Left`),
})

const number =
  (property: string, unit = 1): Read =>
  (value) =>
    /^\d+$/.test(value) ? { [property]: Number(value) / unit } : undefined

const words =
  (property: string, styles: Record<string, string>): Read =>
  (value) =>
    styles[value] ? { [property]: styles[value] } : undefined

/** What the first reader makes of the value that knows it. */
const either =
  (...readers: Read[]): Read =>
  (value) => {
    for (const read of readers) {
      const style = read(value)
      if (style) return style
    }
  }

const HEX = /^(?:\[#([\da-f]{3}|[\da-f]{6})([\da-f]{2})?\]|([\da-f]{6}))$/i

const withAlpha = (colour: number, alpha: number) => alpha * 0x1000000 + (colour & 0xffffff)

function readHex(value: string) {
  const [, digits, alpha = 'ff', plain = digits] = HEX.exec(value) ?? []
  if (!plain) return undefined
  const full = plain.length === 3 ? plain.replace(/./g, '$&$&') : plain
  return withAlpha(parseInt(full, 16), parseInt(alpha, 16))
}

/** A word of the palette or a hexadecimal colour, and either with its opacity in percent. */
const colour =
  (property: string, palette: Record<string, Shade>): Read =>
  (value) => {
    const read = (name: string) => palette[name]?.[0] ?? readHex(name)
    const whole = read(value)
    if (whole !== undefined) return { [property]: whole }
    const [, name, percent] = /^(.+)-(\d+)$/.exec(value) ?? []
    const solid = name && read(name)
    if (typeof solid !== 'number') return undefined
    return { [property]: withAlpha(solid, Math.round((Number(percent) * 255) / 100)) }
  }

const TEXT_SIZE = /^(\[?)(\d{1,3})(?:r|rpx)?\]?(-bold)?(-num)?$/
/** Large texts stand closer than one and a half times their size. */
const LINE_HEIGHTS: Record<string, number> = { 40: 56, 44: 44, 48: 64, 56: 56, 64: 64 }

const textSize: Read = (value) => {
  const [, isFree, size, isBold, isNumber] = TEXT_SIZE.exec(value) ?? []
  if (!size) return undefined
  const lineHeight = (!isFree && LINE_HEIGHTS[size]) || 1.5 * Number(size)
  return {
    fontSize: `${size}rpx`,
    lineHeight: `${lineHeight}rpx`,
    ...(isBold && { fontWeight: '600' }),
    ...(isNumber && NUMBER_FONT),
  }
}

const ALONG = { start: 'flex-start', center: 'center', end: 'flex-end' }
const ROW = { display: 'flex', flexDirection: 'row' }
const CENTER = { alignItems: 'center', justifyContent: 'center' }

/** Classes without a value, without the prefix. Of two that disagree the later one counts. */
const WORDS: Record<string, Style> = {
  block: { display: 'block' },
  flex: ROW,
  'inline-flex': { display: 'inline-flex' },
  'flex-center': { ...ROW, ...CENTER },
  'flex-x-center': { ...ROW, justifyContent: 'center' },
  'flex-y-center': { ...ROW, alignItems: 'center' },
  'flex-col-center': { display: 'flex', flexDirection: 'column', ...CENTER },
  'flex-center-between': { ...ROW, alignItems: 'center', justifyContent: 'space-between' },
  'flex-row': { flexDirection: 'row' },
  'flex-col': { flexDirection: 'column' },
  'flex-wrap': { flexWrap: 'wrap' },
  'flex-nowrap': { flexWrap: 'nowrap' },
  'flex-1': { flex: 1 },
  'flex-auto': { flex: 1 },
  'flex-shrink': { flexShrink: 1 },
  grow: { flexGrow: 1 },
  absolute: { position: 'absolute' },
  relative: { position: 'relative' },
  visible: { overflow: 'visible' },
  'border-solid': { borderStyle: 'solid' },
  'box-content': { boxSizing: 'content-box' },
  'box-border': { boxSizing: 'border-box' },
  'bg-contain': { backgroundSize: 'contain' },
  'object-contain': { resizeMode: 'contain' },
  'popups-white': { backgroundColor: BACKGROUND.popups[0] },
  'stock-tab-bg': { backgroundColor: BACKGROUND.gray[0] },
  'text-nowrap': { whiteSpace: 'nowrap' },
  'whitespace-nowrap': { whiteSpace: 'nowrap' },
  'text-ellipsis': { textOverflow: 'ellipsis' },
  truncate: { lineClamp: 1 },

  // Screens are built on these doing nothing.
  'align-top': {},
  'bg-no-repeat': {},
  'click-active': {},
  'flex-none': {},
  'inline-block': {},
  'overscroll-contain': {},
  'pointer-events-none': {},
  table: {},
  'table-row-group': {},
  'vertical-top': {},
}

/** Classes with a value, by what stands before it. */
const UTILITIES: Record<string, Read> = {
  ...spacing('m', 'margin'),
  ...spacing('p', 'padding'),
  w: length('width'),
  h: length('height'),
  'min-w': length('minWidth'),
  'min-h': length('minHeight'),
  'max-w': length('maxWidth'),
  'max-h': length('maxHeight'),
  'inset-x': length('left', 'right'),
  top: length('top'),
  right: length('right'),
  bottom: length('bottom'),
  left: length('left'),
  z: number('zIndex'),
  'z-index': number('zIndex'),
  opacity: number('opacity', 100),
  flex: number('flex'),
  'flex-shrink': number('flexShrink'),
  overflow: words('overflow', { hidden: 'hidden', visible: 'visible' }),
  items: words('alignItems', { ...ALONG, baseline: 'baseline', stretch: 'stretch' }),
  self: words('alignSelf', { ...ALONG, stretch: 'stretch' }),
  justify: words('justifyContent', {
    ...ALONG,
    between: 'space-between',
    around: 'space-around',
  }),
  rounded: either(
    words('borderRadius', { sm: '4rpx', sd: '4rpx', md: '8rpx', lg: '12rpx', full: '9999rpx' }),
    length('borderRadius'),
  ),
  'rounded-tl': length('borderTopLeftRadius'),
  'rounded-tr': length('borderTopRightRadius'),
  'rounded-br': length('borderBottomRightRadius'),
  'rounded-bl': length('borderBottomLeftRadius'),
  border: either(colour('borderColor', LINE), length('borderWidth')),
  bg: colour('backgroundColor', BACKGROUND),
  text: either(
    textSize,
    colour('color', TEXT),
    words('textAlign', { left: 'left', center: 'center', right: 'right', justify: 'justify' }),
  ),
  'text-opacity': (value) => colour('color', TEXT)(`black-${value}`),
  font: words('fontWeight', { normal: '400', medium: '500', 500: '500', bold: '700' }),
  leading: length('lineHeight'),
  'line-clamp': number('lineClamp'),
}

/** Names outside the scheme, and two that say another size than they give; screens rely on it. */
const EXCEPTIONS: Record<string, Style> = {
  'f-bold': MEDIUM,
  'text-font-bold': MEDIUM,
  'f-black': { color: TEXT.black[0] },
  'f-darkblack': { color: TEXT.black[0] },
  'f-red': { color: TEXT.red[0] },
  'f-green': { color: TEXT.green[0] },
  'w-mt-10r': { marginTop: '19rpx' },
  'w-pt-10r': { paddingTop: '12rpx' },
}

function splitUtility(name: string) {
  for (let at = name.indexOf('-'); at > 0; at = name.indexOf('-', at + 1)) {
    const utility = name.slice(0, at)
    const style = UTILITIES[utility]?.(name.slice(at + 1))
    if (style) return { key: utility, style }
  }
}

/** What a class sets, and the entry of the tables above that says so; none for other classes. */
function find(name: string) {
  if (name.split('-').some((word) => INHERITED.has(word))) return undefined
  if (name in EXCEPTIONS) return { key: name, style: EXCEPTIONS[name] }
  if (!name.startsWith(PREFIX)) return undefined
  const plain = name.slice(PREFIX.length).replace(/^-(.+)$/, '$1-minus')
  if (plain in WORDS) return { key: plain, style: WORDS[plain] }
  return splitUtility(plain)
}

const ORDER = [WORDS, UTILITIES, EXCEPTIONS].flatMap(Object.keys)

/** A value outside the kit's scales; it gives way to those within. */
const FREE_VALUE = /\[|rpx/

/** What an atomic class sets. Of two that set the same, that of the higher rank wins. */
export function readAtomicClass(name: string) {
  const found = find(name)
  if (!found) return undefined
  const rank = ORDER.indexOf(found.key) + (FREE_VALUE.test(name) ? 0 : ORDER.length)
  return { style: found.style, rank }
}
