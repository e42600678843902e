import { imageUrl } from './image-url'

export type Style = Record<string, any>
export type Css = Record<string, string>

/** Turns a native value into CSS, or gives none for a value that no native view can take. */
type Convert = (value: any, style: Style) => string | undefined
type StyleTable = Record<string, [css: string, convert: Convert]>

export const isAnimated = (value: any): value is { animationId: number } =>
  typeof value?.animationId === 'number'

const number: Convert = (value) => (Number.isFinite(value) ? `${value}` : undefined)
const word: Convert = (value) => (/^[a-z][a-z -]*$/i.test(value) ? value : undefined)
const text: Convert = (value) => (typeof value === 'string' ? value : undefined)

/** Density-independent pixels, or a share of the parent. */
const length: Convert = (value) => {
  if (Number.isFinite(value)) return `${value}px`
  return /^-?[\d.]+%$/.test(value) ? value : undefined
}
const lengthOrAuto: Convert = (value, style) => (value === 'auto' ? value : length(value, style))

/** An integer 0xAARRGGBB; some hosts hand it over signed. */
export const colour = (value: any) => {
  if (!Number.isInteger(value)) return undefined
  const digits = (value >>> 0).toString(16).padStart(8, '0')
  return `#${digits.slice(2)}${digits.slice(0, 2)}`
}

/** The texts that some parts of the host take: "#AARRGGBB" or "#RRGGBB". */
export const readColour = (text = '') => text.replace(/^#(..)(.{6})$/, '#$2$1')

/** Native views know two displays: everything that is not hidden lays its children out flexibly. */
const display: Convert = (value) => (value === 'none' ? 'none' : 'flex')
/** A native view is always placed relative to its parent. */
const position: Convert = (value) => {
  if (value === 'fixed' || value === 'sticky') return undefined
  return value === 'absolute' ? 'absolute' : 'relative'
}
const flex: Convert = (value) => {
  if (typeof value !== 'number') return undefined
  return value > 0 ? `${value} 1 0%` : `0 ${value < 0 ? 1 : 0} auto`
}
const overflow: Convert = (value) => (value === 'hidden' ? 'hidden' : 'visible')

/** Native shadows come in pieces; the colour brings them together. */
const shadow: Convert = (value, style) => {
  const { shadowOffset = {}, shadowRadius = 0, shadowSpread = 0, shadowOpacity = 1 } = style
  const x = style.shadowOffsetX ?? shadowOffset.x ?? shadowOffset.width ?? 0
  const y = style.shadowOffsetY ?? shadowOffset.y ?? shadowOffset.height ?? 0
  const tint = colour(value)
  return (
    tint &&
    `${x}px ${y}px ${shadowRadius}px ${shadowSpread}px ` +
      `color-mix(in srgb, ${tint} ${shadowOpacity * 100}%, transparent)`
  )
}
const textShadow: Convert = (value, { textShadowOffset = {}, textShadowRadius = 0 }) => {
  const { width = 0, height = 0 } = textShadowOffset
  const tint = colour(value)
  return tint && `${width}px ${height}px ${textShadowRadius}px ${tint}`
}

const gradient: Convert = ({ angle, colorStopList }) => {
  const corner = /^to(top|bottom)(left|right)$/.exec(angle)
  const stops = colorStopList.map(
    ({ color, ratio }: { color: number; ratio?: number }) =>
      colour(color) + (ratio === undefined ? '' : ` ${ratio * 100}%`),
  )
  if (stops.length === 1) stops.push(stops[0])
  const direction = corner ? `to ${corner[1]} ${corner[2]}` : `${angle}deg`
  return `linear-gradient(${[direction, ...stops].join(', ')})`
}

const TRANSFORM_UNITS: [RegExp, string][] = [
  [/^translate/, 'px'],
  [/^(rotate|skew)/, 'deg'],
  [/^perspective$/, 'px'],
]
const transform: Convert = (value) => {
  if (!Array.isArray(value)) return undefined
  return value
    .flatMap((step) => Object.entries(step))
    .map(([name, amount]) => {
      const unit = TRANSFORM_UNITS.find(([kind]) => kind.test(name))?.[1] ?? ''
      const amounts = [amount]
        .flat()
        .map((one) => (typeof one === 'number' ? `${one}${unit}` : one))
      return `${name}(${amounts.join(', ')})`
    })
    .join(' ')
}

/** A line height below 4 is a factor of the font size. */
const lineHeight: Convert = (value) => {
  if (value === 0) return 'normal'
  return typeof value === 'number' && value < 4 ? `${value}` : length(value, {})
}

/** Where a device would fall back to its own font, so does the screen. */
const fontFamily: Convert = (value) => `${value.replace(/,\s*sans-serif$/, '')}, var(--system-font)`

/** One entry for each side, named in the place of the asterisk. */
const sides = (name: string, css: string, convert: Convert): StyleTable =>
  Object.fromEntries(
    ['Top', 'Right', 'Bottom', 'Left'].map((side) => [
      name.replace('*', side),
      [css.replace('*', side.toLowerCase()), convert],
    ]),
  )

/** What every view takes. The general stands before the special, which overrides it. */
const BOX: StyleTable = {
  display: ['display', display],
  position: ['position', position],
  top: ['top', lengthOrAuto],
  right: ['right', lengthOrAuto],
  bottom: ['bottom', lengthOrAuto],
  left: ['left', lengthOrAuto],
  width: ['width', lengthOrAuto],
  height: ['height', lengthOrAuto],
  minWidth: ['min-width', lengthOrAuto],
  minHeight: ['min-height', lengthOrAuto],
  maxWidth: ['max-width', length],
  maxHeight: ['max-height', length],
  aspectRatio: ['aspect-ratio', number],

  flex: ['flex', flex],
  flexGrow: ['flex-grow', number],
  flexShrink: ['flex-shrink', number],
  flexBasis: ['flex-basis', lengthOrAuto],
  flexDirection: ['flex-direction', word],
  flexWrap: ['flex-wrap', word],
  alignItems: ['align-items', word],
  alignSelf: ['align-self', word],
  alignContent: ['align-content', word],
  justifyContent: ['justify-content', word],

  margin: ['margin', lengthOrAuto],
  marginHorizontal: ['margin-inline', lengthOrAuto],
  marginVertical: ['margin-block', lengthOrAuto],
  ...sides('margin*', 'margin-*', lengthOrAuto),
  padding: ['padding', length],
  paddingHorizontal: ['padding-inline', length],
  paddingVertical: ['padding-block', length],
  ...sides('padding*', 'padding-*', length),

  borderWidth: ['border-width', length],
  borderColor: ['border-color', colour],
  borderStyle: ['border-style', word],
  ...sides('border*Width', 'border-*-width', length),
  ...sides('border*Color', 'border-*-color', colour),
  ...sides('border*Style', 'border-*-style', word),
  borderRadius: ['border-radius', length],
  borderTopLeftRadius: ['border-top-left-radius', length],
  borderTopRightRadius: ['border-top-right-radius', length],
  borderBottomRightRadius: ['border-bottom-right-radius', length],
  borderBottomLeftRadius: ['border-bottom-left-radius', length],

  backgroundColor: ['background-color', colour],
  backgroundImage: ['background-image', (value) => `url("${imageUrl(value)}")`],
  linearGradient: ['background-image', gradient],
  backgroundSize: ['background-size', text],
  backgroundPosition: ['background-position', text],
  backgroundRepeat: ['background-repeat', word],

  shadowColor: ['box-shadow', shadow],
  opacity: ['opacity', number],
  visibility: ['visibility', word],
  overflow: ['overflow', overflow],
  zIndex: ['z-index', number],
  transform: ['transform', transform],
}

/** What a view with text takes. */
const TEXT: StyleTable = {
  ...BOX,
  color: ['color', colour],
  fontFamily: ['font-family', fontFamily],
  fontSize: ['font-size', length],
  fontStyle: ['font-style', word],
  fontWeight: ['font-weight', (value) => `${value}`],
  letterSpacing: ['letter-spacing', length],
  lineHeight: ['line-height', lineHeight],
  textAlign: ['text-align', word],
  textDecorationLine: ['text-decoration-line', word],
  textDecorationColor: ['text-decoration-color', colour],
  textShadowColor: ['text-shadow', textShadow],
  textOverflow: ['text-overflow', word],
  whiteSpace: ['white-space', word],
}

/** Read by single components or together with another property, or without meaning to native views. */
const ELSEWHERE = new Set(
  (
    'shadowOffset shadowOffsetX shadowOffsetY shadowRadius shadowSpread shadowOpacity ' +
    'textShadowOffset textShadowRadius resizeMode resize tintColor collapsable overflowX overflowY ' +
    'boxSizing borderCollapse borderSpacing cursor animation transformOrigin transitionDuration ' +
    'strokeDasharray strokeDashoffset strokeLinecap wordBreak wordWrap'
  ).split(' '),
)
const BROWSER_ONLY = /^([mM]oz|ms|[wW]ebkit)[A-Z]/

/** The forms that texts take on their way: "20rpx !important" was "20rpx", "0.5" is a number. */
function plain(value: any) {
  if (typeof value !== 'string') return value
  const bare = value.replace(/\s*!important$/, '')
  return /^-?\d*\.?\d+(px)?$/.test(bare) ? parseFloat(bare) : bare
}

/**
 * The CSS that draws a native style. What no native view can take is left out and told to `refuse`:
 * a browser would draw some of it and so hide the fault.
 */
export function toCss(style: Style, refuse: (fault: string) => void, hasText = false): Css {
  const css: Css = {}
  for (const [name, [property, convert]] of Object.entries(hasText ? TEXT : BOX)) {
    if (style[name] == null) continue
    const value = convert(plain(style[name]), style)
    if (value === undefined) refuse(`${name}: ${JSON.stringify(style[name])}`)
    else css[property] = value
  }
  for (const name of Object.keys(style)) {
    if (!(name in TEXT || ELSEWHERE.has(name) || BROWSER_ONLY.test(name)))
      refuse(`${name} is no native style`)
  }
  // A width that is given may go beyond the parent's.
  if (css.width) css['max-width'] ??= 'none'
  return css
}
