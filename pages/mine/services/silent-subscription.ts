// For the page as a mini program: renews, without asking, the subscriptions to the messenger's service
// messages that the person always allows. The app has no messenger, so no bundle imports this.
import { request } from '@/vrn-api/app/request'
import { sendError } from '@/vrn-api/app/send-error'
import { getCurrentApp } from '@/vrn-api/common/current-app'
import { LogType } from '@/vrn-api/constants/reports'
import { toRecords } from '@/vrn-api/utils/records'
import { isRecent } from '@/vrn-api/utils/timing'
import { normalizePagePath } from '@/vrn-api/utils/url'

const SERVICE =
  '/fbp/fund/v1/rivo.com.kelmora.quarn.fuapl.subscribe.ao.facade.FuaplSubscribeAoService'
/** The service's number for a mini program. */
const source_platform = 1

const LEAST_GAP = 2000
const MOST_REQUESTS = 100
const SCENE_PAGES = [
  '/pages/entry/mine/index/index',
  '/pages/ai/index',
  '/pages/ai/chat/thdDetail',
  '/pages/ai/chat/detail',
  '/pages/ai/chat/index',
  '/pages/entry/list/advanced/index',
]

/** By the messenger's id of a template, such as "accept" or "reject". */
type Decisions = Record<string, string | undefined>

interface Messenger {
  getSetting(): Promise<{
    subscriptionsSetting?: { mainSwitch?: boolean; itemSettings?: Decisions }
  }>
  /** Answers `errMsg` beside the decisions. */
  requestSubscribeMessage(query: { tmplIds: string[] }): Promise<Decisions>
}

interface SceneAnswer {
  scene_id?: string
  biz_unique_key?: string
  /** The messenger's id of each template, and the service's. */
  subscribe_template_list?: { ori_tmpl_id?: string; subscribe_template_id?: string }[]
}

interface Scene {
  subId?: string
  bizUniqueKey: string
  /** From the messenger's ids to the service's. */
  templates: Map<string, string>
  /** Requests since it was loaded. */
  showSubTime: number
}

interface Subscribed {
  scene: Scene
  decisions: Decisions
}

type Outcome =
  { success: true; data: Subscribed } | { success: false; message: string; error?: unknown }

const isAccepted = (decision = '') => /accept/i.test(decision) && !/reject/i.test(decision)
const refuse = (message: string): Outcome => ({ success: false, message })

/** Nothing when it fails: all of this stays in the background. */
const call = <Answer>(method: string, body: object) =>
  request<Answer>(
    `${SERVICE}.${method}`,
    { ...body, source_platform },
    { ignoreError: true },
  ).catch(() => undefined)

const report = (msg: string, more: object) =>
  sendError({ logtype: LogType.BUSINESS, logcode: 'subscribe', msg, ...more })

export function createSilentSubscription(messenger: Messenger) {
  let scene: Scene | undefined
  let lastRun = -Infinity

  /** Answers whether the current page has a scene now. */
  async function loadSilenceSubScene(isOn: boolean) {
    if (!SCENE_PAGES.includes(normalizePagePath(getCurrentApp().getPath?.()))) return false
    const answer = isOn ? await call<SceneAnswer>('QueryDefaultSubscribe', {}) : undefined
    scene = undefined
    if (!answer?.biz_unique_key) return false
    const templates = new Map<string, string>()
    const listed = toRecords(answer.subscribe_template_list)
    for (const { ori_tmpl_id, subscribe_template_id } of listed) {
      if (ori_tmpl_id && subscribe_template_id) templates.set(ori_tmpl_id, subscribe_template_id)
    }
    scene = {
      subId: answer.scene_id,
      bizUniqueKey: answer.biz_unique_key,
      templates,
      showSubTime: 0,
    }
    console.log('找到场景数据: ', JSON.stringify({ ...scene, templates: [...templates] }))
    return true
  }

  /** Asking for any other would open the messenger's dialog. */
  async function findAllowed(ids: string[]) {
    const settings = await messenger
      .getSetting()
      .catch((info) => void report('mpGetAppSetting error', { info }))
    const { mainSwitch, itemSettings } = settings?.subscriptionsSetting ?? {}
    const isAllowed = (decision?: string) => decision && !/reject/i.test(decision)
    return mainSwitch === true ? ids.filter((id) => isAllowed(itemSettings?.[id])) : []
  }

  async function runSilentSubscribe(): Promise<Outcome> {
    if (isRecent(lastRun, LEAST_GAP)) return refuse('操作过于频繁，请稍后再试')
    lastRun = Date.now()
    // Another one may be loaded while the messenger is asked.
    const own = scene
    if (!own?.templates.size) return refuse('未找到订阅信息')
    if (own.showSubTime >= MOST_REQUESTS) return refuse('订阅次数已达上限')
    const tmplIds = await findAllowed([...own.templates.keys()])
    if (!tmplIds.length) return refuse('未勾选总是允许，不执行静默订阅')
    try {
      const decisions = await messenger.requestSubscribeMessage({ tmplIds })
      own.showSubTime++
      if (decisions.errMsg !== 'requestSubscribeMessage:ok') {
        report('mpSubscribeMessage error', { info: decisions, params: tmplIds })
      }
      return { success: true, data: { scene: own, decisions } }
    } catch (error) {
      console.error('订阅失败:', error)
      return { success: false, message: '订阅失败', error }
    }
  }

  return { loadSilenceSubScene, runSilentSubscribe }
}

/** Tells the service what a successful run has subscribed to. */
export async function reportAcceptedTemplates({ scene, decisions }: Subscribed) {
  const ids = [...scene.templates].filter(([id]) => isAccepted(decisions[id])).map(([, own]) => own)
  if (!ids.length) return
  await call('DefaultSubscribe', {
    scene_id: scene.subId,
    biz_unique_key: scene.bizUniqueKey,
    subscribe_tmpl_id_list: ids,
  })
}
