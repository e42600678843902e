// From what the community keeps of a post to what can be read. Nothing that comes out is markup.
import { readPlainJSON } from '@/vrn-api/utils/json'
import { plainFields, toRecords } from '@/vrn-api/utils/records'
import { unescapeEntities } from '@/vrn-api/utils/text'
import { cutTextByWidth, shorten } from './text-width'

/** A tag holds no "<", so a stray one takes no text with it. */
const stripHtmlTags = (text: string) =>
  text.replace(/<(?:strong|a|span)[^<>]*>|<\/(?:strong|a|span)>/gi, '')

const toPlainText = (markup: string) => unescapeEntities(stripHtmlTags(markup))

/** Drops an emoji code that a cut has gone through. */
export const eliminateBadEmoji = (text: string) => text.replace(/\[[^[\]]{0,7}$/, '')

/** A post without a title. It keeps its emoji codes. */
export function formatPlainPost(content: unknown, width: number) {
  const text = toPlainText(String(content ?? ''))
  const kept = cutTextByWidth(text, width)
  return kept === text ? text : `${eliminateBadEmoji(kept)}...`
}

/** An article is a list of these. Those with a class are headings, captions and the like. */
interface Block {
  tag?: string
  class?: string
  value?: string
}

/** The tags go before the cut, which would leave half of one to be read. */
function joinTexts(blocks: Block[], width: number) {
  const joined = blocks
    .map((block) => (block.tag === 'text' && !block.class ? block.value : ''))
    .join('')
    .replace(/\s|&nbsp;/gi, '')
  return eliminateBadEmoji(shorten(toPlainText(joined), width))
}

function readContent(content: unknown, width: number) {
  const parsed = readPlainJSON(content || '[]')
  const blocks = toRecords<Block>(parsed).map((block) => plainFields(block))
  // A post such as "[666]" is a list, too, but not one of blocks.
  if (blocks.length || (Array.isArray(parsed) && !parsed.length)) return joinTexts(blocks, width)
  const text = String(content)
  const isSpoiledList = text.indexOf('{"tag"', 1) > 0
  return isSpoiledList ? '' : toPlainText(text)
}

/** The text of an article, or of a post that may be one. Its emoji are left as names in brackets. */
export const formatPostText = (content: unknown, width = Infinity) =>
  readContent(content, width).replace(/\[la\//gi, '[')
