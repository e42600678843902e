// The servers decide how often a guide or a card may show. No call rejects.
import { hasSucceeded, request } from '@/vrn-api/app/request'
import { toRecords } from '@/vrn-api/utils/records'

const SERVICE = '/fbp/fund/v1/fuapl.material.ao.facade.FuaplMaterialAo.'

export interface PopupScene {
  scene_key: string
  /** Names the occasion: each is counted apart. */
  unique_key?: string
  /** `rule_param` is a JSON text. */
  rule_req_info?: { rule_key: string; rule_param: string }
}

interface PopupAnswer {
  retcode?: string
  popup_resp?: { scene_key?: string; need_pop?: boolean }[]
}

// The request client has logged a failure.
const call = (method: string, body: object) =>
  request<PopupAnswer | undefined>(SERVICE + method, body, { method: 'post' }).catch(
    () => undefined,
  )

/** Nothing when the servers haven't decided. */
export async function queryPopup(scenes: PopupScene[]) {
  const answer = await call('queryPopup', { popup_req: scenes })
  return hasSucceeded(answer) ? toRecords(answer?.popup_resp) : undefined
}

export async function mayPop(scene: PopupScene) {
  const verdicts = await queryPopup([scene])
  return verdicts?.some(({ scene_key, need_pop }) => scene_key === scene.scene_key && need_pop)
}

/** Counts a showing, of one scene or of several. */
export async function reportPopup(shown: PopupScene | { report_pop: PopupScene[] }) {
  await call('reportPopup', shown)
}
