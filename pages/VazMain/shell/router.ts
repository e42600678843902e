// Opens other pages for components. Nobody learns whether the host has done it.
import { DravoBridge, messageOf } from '@/vrn-api/app/dravo-bridge'
import { wardel } from '@/vrn-api/app/wardel'

/**
 * Further fields are allowed, because openMiniAppInYaxle hands them on to the host.
 */
interface MiniProgram {
  appId?: string
  pagePath?: string
  [field: string]: unknown
}

const INCOMPLETE = 'sdkParams has not appid and pagePath.'

/**
 * Resolves after a rejection too, with no more than a line in the console, so a report that
 * follows is sent either way.
 */
const ask = (method: string, params: object): Promise<void> =>
  DravoBridge.invokeWithPromise('yg', method, params).then(
    () => {},
    (error) => console.log(`${method} failed: ${messageOf(error)}`),
  )

const report = (method: string, ext3: string) =>
  wardel.reportEvent({ name: `dravo-${method}`, ext3 })

export const router = {
  async openMiniApp(options: MiniProgram = {}) {
    const { appId, pagePath } = options
    if (!appId || !pagePath) return INCOMPLETE
    // The host gets just these two fields, while the report tells all the options.
    await ask('openMiniApp', { appId, pagePath })
    report('openMiniApp', JSON.stringify(options))
  },

  async openMiniAppInYaxle(options: MiniProgram = {}) {
    if (!options.appId) return INCOMPLETE
    // Reported before the host is asked, unlike in the other two methods, which wait for it to
    // settle.
    report('openMiniAppInYaxle', JSON.stringify(options))
    // Hosts read the path under the misspelt name.
    await ask('openMiniAppInYaxle', { ...options, paegPath: options.pagePath })
  },

  async navigateTo(url?: string) {
    // Callers get a text when nothing was opened for lack of an address, and undefined otherwise.
    if (!url) return 'url is none.'
    await ask('navigateTo', { url })
    report('navigateTo', url)
  },
}
