import { getPathName } from '../../common/pages'
import { ReportEventKinds } from '../../constants/reports'
import { isDiagnostic, sendEvent, type Fields } from './beacon'
import { describeEvent, reportEvent } from './events'
import { isPlacementClick, keepPlacementClick } from './placement-click'

/** Short names are those of the page: "banner.click" becomes "vaz_main_index.banner.click". */
export function toFullName(name: string): string {
  const [, page] = /.*pages\/(.*)/.exec(getPathName()) ?? []
  return page && name.split('.').length < 3 ? `${page.replace(/\//g, '_')}.${name}` : name
}

interface ClickOptions {
  /** Where the tap leads. */
  link?: string
}

function report(name: string, fields: Fields, link?: string) {
  const event = describeEvent(name, fields)
  if (isPlacementClick(fields) && keepPlacementClick(name, event, link)) event.tg_md = 1
  if (!ReportEventKinds.includes(event.evt) && !isDiagnostic(name)) {
    sendEvent('develop.check.evt_error', { v1: name, evt: event.evt })
    event.evt = 'brow'
  }
  return reportEvent(name, event)
}

/** Reports what people do; `evt` names another kind of event than a click. */
export async function clickQvs(
  name: string,
  fields?: Fields | null,
  options?: ClickOptions,
): SafePromise {
  try {
    if (name) await report(toFullName(name), fields ?? {}, options?.link)
  } catch (error) {
    console.error(`${name} was not reported`, error)
  }
}
