/** The page bundles by the path of their page, in the order in which the panel lists them. */
const BUNDLES: Record<string, string> = {
  '/pages/index/index': 'index',
  '/pages/finance-tools/my-chosen/app/index': 'chosen',
  // The web address that other pages link to.
  '/pages/entry/my-chosen/main/index': 'chosen',
  '/pages/entry/mine/index/index': 'mine',
  '/pages/basic-product/message/index/index': 'message',
  '/pages/index/newUserIndex': 'newUser',
  '/pages/vaz/main/index': 'vaz',
  '/pages/pre-look/index': 'preLook',
}

/** The second toolbox has no web address of its own. */
export const APP_PAGES = [...new Set(Object.values(BUNDLES)), 'VazMain']

/** The bundle that the app opens for the web address of its page, or for an app link. */
export function findBundle(address = ''): string | undefined {
  // The link of a newer renderer, which this app doesn't have.
  if (/^vrn:\/\/zentra\?(?:.*&)?pageName=VazMain(&|$)/.test(address)) return 'vaz'
  const [, name] = /^vrn:\/\/dravo\?(?:.*&)?business=(\w+)/.exec(address) ?? []
  const [, path] = /^https:\/\/[^/]+\/h5\/v6(\/[^?#]*)/.exec(address) ?? []
  return name ?? BUNDLES[path]
}
