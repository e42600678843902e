import { onBeforeUnmount, shallowRef } from 'vue'
import { onHide, onShow } from '@/compat'
import { Native, type DravoElement } from '@/renderer'
import { mayPop, reportPopup } from '@/vrn-services/request/popups'
import { onPageEvent } from '../events'
import { usePageStore } from '../stores/page'
import { useWindowStore } from '../stores/windows'

const SCENE = { scene_key: 'user_favorite_index_tab_guide' }
/** From a show to the check, in ms. */
const DELAY = 300

type View = DravoElement | null | undefined

/** What the guide frames, in pixels of the window. */
type GuideBox = Record<'top' | 'left' | 'width' | 'height', number>

/** Decides at every show whether the guide points at the index tab. No box means no guide. */
export function useGuide(getViews: () => [menu: View, indexTab: View]) {
  const page = usePageStore()
  const windows = useWindowStore()
  const box = shallowRef<GuideBox>()
  let timer: unknown
  let isLaidOut = false
  /** A slow phone lays the tab out only after the check is due. */
  let waitsForLayout = false

  async function measure() {
    const [{ top, height }, { left, width }] = await Promise.all(
      getViews().map((view) => Native.getBoundingClientRect(view)),
    )
    return { top, height, left, width }
  }

  async function check() {
    waitsForLayout = !isLaidOut
    if (waitsForLayout) return
    const { top, width } = await measure()
    if (!(top > 0 && width > 0 && (await mayPop(SCENE)))) return
    // The tab may have moved meanwhile.
    const measured = await measure()
    if (windows.hasWindow || !page.mayGuide()) return
    box.value = measured
    await reportPopup(SCENE)
  }

  async function follow() {
    if (!box.value) return
    const measured = await measure()
    if (box.value) box.value = measured
  }

  function noteTabLayout() {
    isLaidOut = true
    if (waitsForLayout) check().catch(console.log)
  }

  function cancelCheck() {
    clearTimeout(timer)
    waitsForLayout = false
  }

  function close() {
    cancelCheck()
    box.value = undefined
  }

  onShow(() => {
    cancelCheck()
    timer = setTimeout(() => void check().catch(console.log), DELAY)
  })
  onPageEvent('noticeLayout', () => void follow().catch(console.log))
  onHide(close)
  onBeforeUnmount(close)

  return { box, close, noteTabLayout }
}
