/** Without the prefix of web pages; the app then picks the page's form. */
export const PROFIT_ANALYSIS_PATH = '/pages/basic-product/person/profit_analysis/index'
/** Its `index` is the period: 0 the day, 2 the year. */
export const PROFIT_ANALYSIS = `/h5/v6${PROFIT_ANALYSIS_PATH}`

export const TOTAL_ASSETS = '/h5/v6/pages/hold/list/total/index?param_id=asset_all_all'
export const MEMBER_PAGE = '/h5/v6/pages/vip/index/index'
