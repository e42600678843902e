/*
 * Decides which guides may pop up and remembers which have been reported. The query and the report
 * share one set of scene keys, obtained through `perUser` from the occasion, so a reported guide
 * is refused in later queries with the same key.
 */
import type { Occasion } from '../../circumstances'
import { perUser } from '../per-user'
import type { Service } from '../service'

const SERVICE = '/fbp/fund/v1/fuapl.material.ao.facade.FuaplMaterialAo.'

const RELATED_INDICES = 'user_favorite_recom_index'
/** To the index tab, and to the widget. */
const GUIDES =
  /^(user_favorite_index_tab_guide|app_widget_favor_page_first_guide_(daily|monthly|annually))$/

interface Scene {
  scene_key: string
  unique_key?: string
}

/**
 * The unique key is part of the identity, so a report silences only scenes that carry the same
 * one. A missing key and an empty one count as equal.
 */
const keyOf = ({ scene_key, unique_key = '' }: Scene) => `${scene_key} ${unique_key}`

/** The new user gets each guide until it is reported. Related indices may always show. */
export function createPopups(): Record<string, Service> {
  const reportedTo = perUser(() => new Set<string>())

  // Related indices are answered before the user and the reports are looked at, so reporting them
  // changes nothing. Scenes that `GUIDES` doesn't match get false.
  function needsPop(scene: Scene, occasion: Occasion) {
    if (scene.scene_key === RELATED_INDICES) return true
    if (occasion.circumstances.user !== 'new') return false
    return GUIDES.test(scene.scene_key) && !reportedTo(occasion).has(keyOf(scene))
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
      // A report is either a list in `report_pop` or a single scene given as the parameters
      // themselves. Repeats do no harm in a set.
      for (const scene of params.report_pop ?? [params]) {
        reportedTo(occasion).add(keyOf(scene))
      }
      return { retcode: '0', retmsg: 'ok' }
    },
  }
}
