/** The community's addresses end in an id, and perhaps a size. Its drawings are named by that id. */
const UPLOAD =
  /^https:\/\/(?:pictures\.community|[\w.-]+\.storage)\.example\.com\/(?:[^/?]+\/)+?([a-z][\w-]*)(?:\/\d+)?(?:\?.*)?$/

/** The others share one neutral face. */
const DRAWN_EMOJI = ['la-1', 'la-14', 'la-18', 'la-26', 'la-58']

const toEmoji = (_: string, name: string) =>
  `/images/emoji${DRAWN_EMOJI.includes(name) ? `-${name}` : ''}.svg`

/**
 * Where the browser finds an image that a page names. The app's own ones stand beside the bundles;
 * for those of the product's servers there are drawings of the same name.
 */
export const imageUrl = (address: string) =>
  address
    .replace(/^https:.*\/createUpDownLine\/.*/, '/images/fund-line.svg')
    .replace(/^https:.*\/emoji-(\w+-\d+)\.png$/, toEmoji)
    .replace(UPLOAD, '/images/$1.svg')
    .replace(/^dvfile:\/\/(\.\/)?/, '/dist/')
    .replace(/^(https?:)?\/\/[^/]*\bexample\.com\/(.*\/)?([^/.]+)\.\w+(\?.*)?$/, '/images/$3.svg')
    .replace(/^\/\//, 'https://')
    .replaceAll('"', '%22')
