/**
 * Where the browser finds an image that a page names. The app's own ones stand beside the bundles;
 * for those of the product's servers there are drawings of the same name.
 */
export const imageUrl = (address: string) =>
  address
    .replace(/^https:.*\/createUpDownLine\/.*/, '/images/fund-line.svg')
    .replace(/^dvfile:\/\/(\.\/)?/, '/dist/')
    .replace(/^(https?:)?\/\/[^/]*\bexample\.com\/(.*\/)?([^/.]+)\.\w+(\?.*)?$/, '/images/$3.svg')
    .replace(/^\/\//, 'https://')
    .replaceAll('"', '%22')
