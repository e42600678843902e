/*
 * Splits CSS shorthands into longhand properties through a table of functions, one for each
 * shorthand. They cut the text into words, keeping parentheses and quotes whole, and sort the
 * words by their look rather than by a strict grammar. Most values stay text here; only shadow
 * lengths go through convertLength.
 */
import { convertLength } from './inline-value'
import { splitText } from './split-text'

type Longhands = Record<string, unknown>

const SIDES = ['Top', 'Right', 'Bottom', 'Left']
const CORNERS = ['TopLeft', 'TopRight', 'BottomRight', 'BottomLeft']

/**
 * Tests just the beginning, so "2px", "-.5em" and "0" all count as lengths, whatever their unit.
 */
const LENGTH = /^[+-]?\.?\d/
const LINE_STYLE = /^(solid|dashed|dotted|double)$/
const PLACE = /^([+-]?\.?\d|center|top|right|bottom|left|cover|contain|auto)/
const IMAGE = /^(url|linear-gradient)\(/

/**
 * Blanks are collapsed first, since two in a row would give an empty word. "1px solid rgba(0, 0,
 * 0, .5)" gives three words.
 */
const wordsOf = (text: string) => splitText(text.trim().replace(/\s+/g, ' '), ' ')

/** One to four values, spread over four sides or corners as CSS does. */
function spread(names: string[], text: string): Longhands {
  const words = wordsOf(text)
  // A missing value comes from the opposite side, else from the first. With "1px 2px 3px", Left
  // has no words[3] and takes words[1], 2px; with "1px", all fall back to words[0].
  return Object.fromEntries(names.map((name, i) => [name, words[i] ?? words[i - 2] ?? words[0]]))
}

/** A value for all sides stays one declaration. */
const spreadIfSeveral = (name: string, names: string[]) => (text: string) =>
  wordsOf(text).length > 1 ? spread(names, text) : { [name]: text }

/**
 * The style is set even when the text names none, so "1px red" gives a solid border. "none" works
 * through a width of 0, not through the style.
 */
function readBorder(side: string, text: string): Longhands {
  const border: Longhands = {}
  let style = 'solid'
  for (const word of wordsOf(text)) {
    if (word === 'none') border[`${side}Width`] = 0
    else if (LINE_STYLE.test(word)) style = word
    else border[side + (LENGTH.test(word) ? 'Width' : 'Color')] = word
  }
  return { ...border, [`${side}Style`]: style }
}

/** Native views throw one shadow: the first. */
function readShadow(text: string): Longhands {
  if (text === 'none') return { shadowOpacity: 0 }
  // The comma split comes before the word split and skips parentheses, so the commas in "rgba(0,
  // 0, 0, .5)" do not end the shadow.
  const words = wordsOf(splitText(text, ',')[0])
  // Lengths count by their order, while the colour may stand anywhere: "red 0 2px 4px" gives x 0,
  // y 2, radius 4 and no spread.
  const [x, y, radius = 0, spread] = words.filter((word) => LENGTH.test(word)).map(convertLength)
  return {
    shadowOffset: { x: String(x), y: String(y) },
    shadowRadius: radius,
    ...(spread !== undefined && { shadowSpread: spread }),
    shadowColor: words.find((word) => !LENGTH.test(word)),
    shadowOpacity: 1,
  }
}

function readFlex(text: string): Longhands {
  if (text === 'none') return { flexGrow: 0, flexShrink: 0, flexBasis: 'auto' }
  const words = wordsOf(text)
  // A single value passes through as `flex`; two or three are named, and "1 0" gets a basis of 0.
  if (words.length === 1) return { flex: text }
  const [flexGrow, flexShrink, flexBasis = 0] = words
  return { flexGrow, flexShrink, flexBasis }
}

function readBackground(text: string): Longhands {
  if (text === 'none') return { backgroundColor: 'transparent' }
  const background: Record<string, string> = {}
  // Lengths before the slash place the image, those after it size it.
  splitText(text, '/').forEach((part, i) => {
    for (const word of wordsOf(part)) {
      // The order of the tests matters: an address may contain "repeat", so images go first, and
      // the colour is whatever fits nothing else.
      if (IMAGE.test(word)) background.backgroundImage = word
      else if (word.includes('repeat')) background.backgroundRepeat = word
      else if (!PLACE.test(word)) background.backgroundColor = word
      else {
        const name = i ? 'backgroundSize' : 'backgroundPosition'
        // Collects several words under one name: after the slash in "center / 20px 30px", the size
        // grows from "20px" to "20px 30px".
        background[name] = background[name] ? `${background[name]} ${word}` : word
      }
    }
  })
  return background
}

const named = (prefix: string, places: string[], suffix = '') =>
  places.map((place) => prefix + place + suffix)

/** Native views know no shorthands: each is split into the properties it stands for. */
export const SHORTHANDS: Record<string, (text: string) => Longhands> = {
  // Even a single value gives four declarations here, unlike the border entries that go through
  // spreadIfSeveral.
  margin: (text) => spread(named('margin', SIDES), text),
  padding: (text) => spread(named('padding', SIDES), text),
  inset: (text) => spread(['top', 'right', 'bottom', 'left'], text),
  borderWidth: spreadIfSeveral('borderWidth', named('border', SIDES, 'Width')),
  borderColor: spreadIfSeveral('borderColor', named('border', SIDES, 'Color')),
  borderStyle: spreadIfSeveral('borderStyle', named('border', SIDES, 'Style')),
  borderRadius: spreadIfSeveral('borderRadius', named('border', CORNERS, 'Radius')),
  border: (text) => readBorder('border', text),
  borderTop: (text) => readBorder('borderTop', text),
  borderRight: (text) => readBorder('borderRight', text),
  borderBottom: (text) => readBorder('borderBottom', text),
  borderLeft: (text) => readBorder('borderLeft', text),
  boxShadow: readShadow,
  flex: readFlex,
  background: readBackground,
}
