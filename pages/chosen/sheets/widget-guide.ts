import { onBeforeUnmount } from 'vue'
import { onHide, onShow } from '@/compat'
import { fetchServerTime } from '@/vrn-api/app/server-time'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { queryPopup, reportPopup, type PopupScene } from '@/vrn-services/request/popups'
import type { WidgetGuide } from '@/components/widget/widget-guide'
import { platform } from '../platform'
import { usePageStore } from '../stores/page'
import { useWindowStore } from '../stores/windows'

export const WIDGET_GUIDE: WidgetGuide = {
  type: 'chosen',
  title: '将自选基金钉至桌面',
  subtitle: '随时在手机桌面看自选净值更新',
  statPrefix: 'entry_my-chosen_main_index',
  ...platform.widget,
}

const SCENE = 'app_widget_favor_page_first_guide_'
const AFTER_SHOW = 1000

/** The servers count the guide by the day, the month and the year. */
async function getPopupParam(): Promise<PopupScene[]> {
  const { SERVER_TIME_STR: time } = await fetchServerTime()
  const rule_param = JSON.stringify({ widget_id: WIDGET_GUIDE.type })
  return [
    {
      scene_key: `${SCENE}daily`,
      unique_key: time.slice(0, 8),
      rule_req_info: { rule_key: 'widget_installed', rule_param },
    },
    { scene_key: `${SCENE}monthly`, unique_key: time.slice(0, 6) },
    { scene_key: `${SCENE}annually`, unique_key: time.slice(0, 4) },
  ]
}

/** Asks after every show whether the guide may open by itself, until it has done so once. */
export function useWidgetPopup() {
  const windows = useWindowStore()
  const page = usePageStore()
  let hasOpened = false
  let timer: unknown

  async function initWidgetPopup() {
    if (hasOpened) return
    const scenes = await getPopupParam()
    const verdicts = (await queryPopup(scenes)) ?? []
    const mayOpen = verdicts.length >= scenes.length && verdicts.every((each) => each.need_pop)
    // The question of another show may have been quicker. A dialog, unlike a sheet, stays beneath.
    if (!mayOpen || hasOpened || windows.confirm || !page.mayGuide()) return
    hasOpened = true
    windows.setWindow('autoWidget', true)
    await reportPopup({ report_pop: await getPopupParam() })
  }

  const cancel = () => clearTimeout(timer)

  onShow(() => {
    cancel()
    timer = setTimeout(() => void initWidgetPopup().catch(appErrorHandler), AFTER_SHOW)
  })
  onHide(cancel)
  onBeforeUnmount(cancel)
}
