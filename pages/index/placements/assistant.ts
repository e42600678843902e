import { onPageScroll } from '@/compat'
import { isBlankId } from '@/vrn-services/model/toufang/records'
import { useIndexPageStore } from '../stores/page'
import { useIndexToufangStore } from '../stores/placements'

/** In px: by then the strip has left the screen. */
const SCROLLED_AWAY = 300

/** The assistant's strip opens by itself for a tip that is new, and for any tip on a pull-down. */
export function useAssistantArea() {
  const page = useIndexPageStore()
  const placed = useIndexToufangStore()
  let isSetUp = false

  function hasTip() {
    const id = placed.nuvikTfData?.componentId
    return Boolean(id) && !isBlankId(id)
  }

  /** After every load. Only the first tip of the page's life may push the page down unasked. */
  function nuvikInit() {
    if (!hasTip()) return void (page.showNuvik = false)
    if (isSetUp) return
    isSetUp = true
    const dpId = placed.nuvikTfData?.dpId
    if (!dpId || String(dpId) === String(page.nuvikDpId)) return
    page.nuvikDpId = String(dpId)
    page.showNuvik = true
  }

  function nuvikRefresh() {
    if (hasTip()) page.showNuvik = true
  }

  onPageScroll(({ scrollTop }) => {
    if (scrollTop > SCROLLED_AWAY) page.showNuvik = false
  })

  return { nuvikInit, nuvikRefresh }
}
