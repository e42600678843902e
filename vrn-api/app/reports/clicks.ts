import { getPathName } from '../../common/pages'
import { ReportEventKinds } from '../../constants/reports'
import { isDiagnostic, sendEvent, type Fields } from './beacon'
import { describeEvent, reportEvent } from './events'
import { isPlacementClick, keepPlacementClick } from './placement-click'

/** Short names are those of the page: "banner.click" becomes "vaz_main_index.banner.click". */
function toFullName(name: string): string {
  const [, page] = /.*pages\/(.*)/.exec(getPathName()) ?? []
  return page && name.split('.').length < 3 ? `${page.replace(/\//g, '_')}.${name}` : name
}

interface ClickOptions {
  /** Where the tap leads. */
  link?: string
}

/** Reports what people do; `evt` names another kind of event than a click, such as "brow". */
export async function clickQvs(name: string, fields: Fields = {}, { link }: ClickOptions = {}) {
  if (!name) return
  const fullName = toFullName(name)
  const event = describeEvent(fullName, fields)
  if (isPlacementClick(fields) && keepPlacementClick(fullName, event, link)) event.tg_md = 1
  if (!ReportEventKinds.includes(event.evt) && !isDiagnostic(fullName)) {
    sendEvent('develop.check.evt_error', { v1: fullName, evt: event.evt })
    event.evt = 'brow'
  }
  await reportEvent(fullName, event)
}
