import { askAndLog } from './ask'
import { queryOpenLink } from './open-link'

export interface MiniProgram {
  appId?: string
  pagePath?: string
  /** For a mini program that finds its page by itself. */
  extraData?: object
}

/** Opens a mini program in the app. */
export async function openMiniApp({ appId, pagePath, extraData }: MiniProgram): SafePromise {
  if (!appId || !(pagePath || extraData)) return
  await askAndLog('openMiniApp', pagePath ? { appId, pagePath } : { appId, extraData }, 'MiniJump')
}

/** Opens a mini program in the messenger. */
export function openMiniAppInYaxle(program: MiniProgram) {
  // Hosts know the path by its misspelt name.
  if (program.appId) askAndLog('openMiniAppInYaxle', { ...program, paegPath: program.pagePath })
}

/** Opens the messenger with a link that the server has signed. */
export async function jumpYaxleAPP(url: string) {
  const { retcode, openlink } = await queryOpenLink({ url })
  if (parseInt(`${retcode}`, 10) !== 0 || !openlink) return
  await askAndLog('jumpYaxleAPP', { path: openlink.replace('yaxle://', '') })
}
