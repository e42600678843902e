// A shop page may have the servers run an action in its name.
import { defineStore } from 'pinia'
import { request } from '@/vrn-api/app/request'
import { sendError } from '@/vrn-api/app/send-error'
import { showModal } from '@/vrn-api/common/notices'
import { LogType } from '@/vrn-api/constants/reports'
import { asRecord } from '@/vrn-api/utils/records'
import { isGood, type Answer } from './index-quotes'

const SERVICE = '/fbp/fund/v1/rivo.com.kelmora.quarn.fushop.core.ao.FuShopCoreAoService.'

const NO_SHOP = { shop_id: '', shop_page_id: '', shop_page_version_id: '' }

/** The shop that the page belongs to. */
export const useShopInfoStore = defineStore('shopInfo', {
  state: () => ({ shopInfo: NO_SHOP }),
  actions: {
    initApp({ shopInfo }: { shopInfo?: Partial<typeof NO_SHOP> }) {
      this.shopInfo = { ...NO_SHOP, ...shopInfo }
    },
  },
})

interface ShopAnswer extends Answer {
  retmsg?: string
  /** What the action has answered. It comes as JSON text, which a good answer has parsed. */
  api_rsp?: any
}

interface ShopCall {
  interfaceName: string
  body: Record<string, string>
  logContext: string
  ignoreError?: boolean
}

/** Never rejects: without an answer it gives an empty record. */
async function callShopCoreApi(call: ShopCall): Promise<ShopAnswer> {
  const { interfaceName, body, logContext, ignoreError } = call
  const tell = (content: string) => ignoreError || showModal({ content, confirmText: '确定' })

  let answer: ShopAnswer
  try {
    answer = asRecord(await request(SERVICE + interfaceName, body, { method: 'post' }))
  } catch {
    tell('系统繁忙，请稍后再试')
    return {}
  }
  if (!isGood(answer)) {
    tell(answer.retmsg || '请稍后再试')
    return answer
  }
  try {
    return { ...answer, api_rsp: JSON.parse(answer.api_rsp || '{}') }
  } catch {
    const desc = `店铺执行接口解析api_rsp报错,apiName:${body.api_name},${logContext}`
    sendError({ logtype: LogType.BUSINESS, logcode: `shopApi-${interfaceName}`, desc })
    return { ...answer, api_rsp: {} }
  }
}

interface ShopAction {
  apiName: string
  apiParams?: object
  ignoreError?: boolean
}

export function executeShopAction({ apiName, apiParams = {}, ignoreError }: ShopAction) {
  const { shop_id, shop_page_id } = useShopInfoStore().shopInfo
  return callShopCoreApi({
    interfaceName: 'ExecuteShopAction',
    body: { shop_id, shop_page_id, api_name: apiName, api_params: JSON.stringify(apiParams) },
    logContext: `shop_page_id:${shop_page_id}`,
    ignoreError,
  })
}
