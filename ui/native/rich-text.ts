/*
 * Converts a server's description of a rich text into the JSON string that the host's view takes.
 * Runs come first and tags after them, each with its colours picked from the palette by name and
 * by day or night.
 */
import { asRecord, plainFields, toRecords } from '@/vrn-api/utils/records'
import { PICTURES } from '../assets/pictures'
import { TAG_THEMES, TEXT_COLORS } from '../theme/palette'

interface Run {
  type: string
  props?: Record<string, unknown>
}

interface Tag {
  text?: string
  src?: string
  /** A picture by name, in place of `src`. */
  icon?: string
  theme?: string
}

/** What servers say of a rich text. Their numbers may be texts. */
export interface RichText {
  isBold?: boolean
  size?: number | string
  lineClamp?: number | string
  content?: Run[]
  tag?: Tag[]
}

/** The columns of the palette. */
type Look = 0 | 1

const NORMAL = 0
const BOLD = 1

const ICONS: Record<string, string | undefined> = { gift: PICTURES.gift.src }
/**
 * The wider type admits any name a server may send, so that unknown ones give undefined and fall
 * back to the default.
 */
const textColours: Record<string, readonly string[] | undefined> = TEXT_COLORS
/** Rich texts have no green ones. */
const tagThemes: Record<string, typeof TAG_THEMES.default | undefined> = {
  ...TAG_THEMES,
  green: undefined,
}

/**
 * Reads leading digits and ignores a unit: "20px" gives 20. Without any the result is NaN, which
 * JSON.stringify writes as null.
 */
const toInteger = (value: unknown) => parseInt(String(value), 10)

function describeRun({ type, ...run }: Run, { isBold, size }: RichText, look: Look) {
  const props = plainFields(asRecord(run.props))
  if (type === 'img') {
    const { height, src, width } = props
    const image = { src, width: toInteger(width), height: toInteger(height), clickable: false }
    return [{ type: 'image', content: image }]
  }
  // Runs of other types vanish, as flatMap drops empty arrays.
  if (type !== 'text') return []
  // Both NaN and 0 are falsy, so the size is then left out below.
  const textSize = toInteger(size)
  const text = {
    text: props.content ?? '',
    typeFace: isBold ? BOLD : NORMAL,
    textColor: (textColours[props.color] ?? TEXT_COLORS.default)[look],
    ...(props.isNumber && { textFamily: 'ZEDUDIR' }),
    ...(textSize && { textSize }),
    clickable: false,
  }
  return [{ type: 'text', content: text }]
}

function describeTag({ icon, text, theme = '', ...tag }: Tag, index: number, look: Look) {
  // An icon name takes precedence over src even when it is unknown; such a tag has no picture.
  const src = icon ? ICONS[icon] : tag.src
  // An empty tag still yields an entry, with empty content.
  if (!text && !src) return { type: 'tag', content: {} }
  const colours = tagThemes[theme] ?? TAG_THEMES.default
  const content = {
    ...(text && {
      text: {
        text,
        textSize: 22,
        textColor: colours.text[look],
        typeFace: NORMAL,
        clickable: false,
      },
    }),
    ...(src && {
      img: { width: 24, height: 24, clickable: false, src, ...(text && { margin: { right: 4 } }) },
    }),
    ...(text && src && { imgPos: 'before' }),
    backgroundColor: colours.ground[look],
    radius: 4,
    margin: { left: index ? 8 : 16 },
    padding: { right: 8, left: 8, top: 6, bottom: 6 },
    clickable: false,
  }
  return { type: 'tag', content }
}

/** A rich text as the host's view takes it: its runs, then its tags. */
export function describeRichText(json: RichText, isNight = false) {
  const { content, tag } = json
  const look = isNight ? 1 : 0
  // Guards against a missing content or tag lie in toRecords; the index that map passes for tags
  // sets the left margin, 16 for the first and 8 for later ones.
  const runs = toRecords(content).flatMap((run) => describeRun(run, json, look))
  const tags = toRecords(tag).map((one, index) => describeTag(one, index, look))
  return JSON.stringify({ children: [...runs, ...tags] })
}
