import type { Occasion } from '../../circumstances'
import { perUser } from '../per-user'
import type { Service } from '../service'

const SERVICE = '/fbp/fund/v1/fuapl.material.ao.facade.FuaplMaterialAo.'

const TAB_GUIDE = 'user_favorite_index_tab_guide'
const RELATED_INDICES = 'user_favorite_recom_index'
const WIDGET_GUIDE = /^app_widget_favor_page_first_guide_(daily|monthly|annually)$/

/** One guide doesn't open over the other: the widget's waits for a show so many ms later. */
const PAUSE = 10_000

interface Scene {
  scene_key: string
  unique_key?: string
}

const keyOf = ({ scene_key, unique_key = '' }: Scene) => `${scene_key} ${unique_key}`

/** The new user gets each guide until it is reported. Related indices may always show. */
export function createPopups(): Record<string, Service> {
  const reportTimesOf = perUser(() => new Map<string, number>())

  function needsPop(scene: Scene, occasion: Occasion) {
    if (scene.scene_key === RELATED_INDICES) return true
    const reportTimes = reportTimesOf(occasion)
    if (occasion.circumstances.user !== 'new' || reportTimes.has(keyOf(scene))) return false
    if (scene.scene_key === TAB_GUIDE) return true
    const tabGuideTime = reportTimes.get(keyOf({ scene_key: TAB_GUIDE })) ?? Infinity
    return WIDGET_GUIDE.test(scene.scene_key) && occasion.now() > tabGuideTime + PAUSE
  }

  return {
    [`${SERVICE}queryPopup`]: ({ popup_req = [] }, _request, occasion) => ({
      retcode: '0',
      retmsg: 'ok',
      popup_resp: popup_req.map((scene: Scene) => ({
        scene_key: scene.scene_key,
        need_pop: needsPop(scene, occasion),
      })),
    }),

    [`${SERVICE}reportPopup`]: (params, _request, occasion) => {
      for (const scene of params.report_pop ?? [params]) {
        reportTimesOf(occasion).set(keyOf(scene), occasion.now())
      }
      return { retcode: '0', retmsg: 'ok' }
    },
  }
}
