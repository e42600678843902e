/** The community's addresses end in an id, and perhaps a size. Its drawings are named by that id. */
const UPLOAD =
  /^https:\/\/(?:pictures\.community|[\w.-]+\.storage)\.example\.com\/(?:[^/?]+\/)+?([a-z][\w-]*)(?:\/\d+)?(?:\?.*)?$/

/** The others share one neutral face. */
const DRAWN_EMOJI = ['la-1', 'la-14', 'la-18', 'la-26', 'la-58']

const toEmoji = (_: string, name: string) =>
  `/images/emoji${DRAWN_EMOJI.includes(name) ? `-${name}` : ''}.svg`

const INDUSTRY = /^https:.*\/industry_(v01_)?([\dA-Za-z]+)(?:_mini)?\.png(?:\?.*)?$/

/** By industry code. The others share a factory. */
const MOTIFS: Record<string, string | undefined> = {
  default: 'default',
  801050: 'metals',
  801080: 'chip',
  801120: 'food',
  801150: 'medicine',
  801730: 'energy',
  801780: 'bank',
  801880: 'car',
}

/** The ranking's picture of this industry is missing on purpose, so that its fallback can be seen. */
export const UNDRAWN = { code: '801750', address: '/images/industry-undrawn.svg' }

const toMotif = (_: string, isOfRanking: string | undefined, code: string) =>
  isOfRanking && code === UNDRAWN.code
    ? UNDRAWN.address
    : `/images/industry-${MOTIFS[code] ?? 'factory'}.svg`

/**
 * Where the browser finds an image that a page names. The app's own ones stand beside the bundles;
 * for those of the product's servers there are drawings of the same name.
 */
export const imageUrl = (address: string) =>
  address
    .replace(/^https:.*\/createUpDownLine\/.*/, '/images/fund-line.svg')
    .replace(/^https:.*\/emoji-(\w+-\d+)\.png$/, toEmoji)
    .replace(INDUSTRY, toMotif)
    .replace(UPLOAD, '/images/$1.svg')
    .replace(/^dvfile:\/\/(\.\/)?/, '/dist/')
    .replace(/^(https?:)?\/\/[^/]*\bexample\.com\/(.*\/)?([^/.]+)\.\w+(\?.*)?$/, '/images/$3.svg')
    .replace(/^\/\//, 'https://')
    .replaceAll('"', '%22')
