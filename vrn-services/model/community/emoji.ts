// People's texts hold emoji as codes: "[la/微笑]", and in old posts "[微笑]".
import { EmojiNames } from '@/vrn-api/constants/emoji'
import { DOMAIN_SETTINGS } from '@/vrn-api/constants/settings'

export const SegmentType = { text: 1, emoji: 2 } as const

type Segment = { type: 1; text: string } | { type: 2; src: string }

const LISTS = { la: EmojiNames.LA, old: EmojiNames.OLD_LA }

/** Empty for a name that the list doesn't have. */
function findPicture(list: keyof typeof LISTS, name: string) {
  const number = LISTS[list].indexOf(name) + 1
  return number ? `https://${DOMAIN_SETTINGS.vrn_res_cdn.domain}/emoji-${list}-${number}.png` : ''
}

const findCurrent = (code: string) =>
  code.startsWith('la/') ? findPicture('la', code.slice(3)) : ''

function findAny(code: string) {
  const name = code.replace(/\s/g, '')
  return findCurrent(name) || findPicture('old', name)
}

const splitBy = (find: (code: string) => string) => (text?: string) =>
  String(text ?? '')
    .split(/(\[[^[\]]*\])/)
    .map((part, index): Segment => {
      const src = index % 2 ? find(part.slice(1, -1)) : ''
      return src ? { type: SegmentType.emoji, src } : { type: SegmentType.text, text: part }
    })
    .filter((segment) => segment.type === SegmentType.emoji || segment.text)

/** A text as its texts and emoji, in order. A code that it doesn't know stays text. */
export const MessageEmojiFormatter = {
  decode: splitBy(findCurrent),
  /** Also knows the old codes, and overlooks blanks in a name. */
  format: splitBy(findAny),
}
