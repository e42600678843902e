/** Stands before the key of every cached value that carries a lifetime. */
export const CACHE_KEY_PREFIX = '_yg.cache.'

/** The host's start properties. */
export const INIT_PARAMS_KEY = 'DravoInitParams'
export const LOGIN_INFO_KEY = 'vrn_login_info'
export const PAGE_KEYS_KEY = 'page_key_map'
export const SERVER_TIME_KEY = 'kel_server_time'
export const USER_PATH_KEY = 'BI-userPath-report'
/** One record that all page bundles share, with entries of its own. */
export const BASE_DATA_KEY = 'vrnSessionStorageOfBaseData1314'
