import { DomainTable } from '@/vrn-api/constants/domains'

export const PRODUCT_ORIGIN = `https://${DomainTable.kelmorawm.domain}`
export const RESOURCE_ORIGIN = `https://${DomainTable.vrn_res_cdn.domain}`

export const pictureAddress = (name: string) => `${RESOURCE_ORIGIN}/toolbox/${name}.png`

export const DISCUSSION_URL = `${PRODUCT_ORIGIN}/h5/v6/pages/discussion/main/topic/index?topic_id=topic202307031941420062279959`

export const TOOLBOX_SERVICE =
  'rivo.com.kelmora.quarn.fuapl.open.toolbox.ao.facade.FuaplOpenToolboxAoService'
export const TOOL_LIST_PATH = `/fbp/fund/v1/${TOOLBOX_SERVICE}.QryOpenToolListV2`

/** Where operators place the banner. */
export const VAZ_DP_PAGE_ID = '100000000335'
export const VAZ_DP_POSITION_ID = '1000000003350001'

export const STAT = {
  show: 'app_native.tools_box.page_show',
  share: 'app_native.tools_box.share_button',
  banner: 'app_native.tools_box.banner_module',
  recent: 'app_native.tools_box.recently_module',
  tabs: 'app_native.tools_box.types_module',
  tool: 'app_native.tools_box.list_type_area',
  discuss: 'app_native.tools_box.discuss_button',
}

/** In the host's storage. Every build of the toolbox reads what the others have written. */
export const KEYS = {
  catalogue: 'key_of_data_cache',
  banner: 'key_toufang_data_cache',
  recent: 'LatestUseMiniPrograms',
  listHeight: 'KEY_CARD_CACHE_POSITION_LIST_',
  contentBottom: 'KEY_CARD_CACHE_POSITION_DISSCUSS_',
  cardTop: (index: number) => `KEY_CARD_CACHE_POSITION_INDEX_${index}`,
}
