import { getCookie } from '@/vrn-api/common/login-info'

/** Names the account in a link. Make it at the tap: a page learns the account only after its start. */
export const getUinEndQuery = () => `qvsUinEnd=${getCookie('vruin').split('@')[0].slice(-6)}`

/** All holdings, from the home page. */
export const getTotalAssetsLink = () => `/h5/v6/pages/hold/list/total/index?${getUinEndQuery()}`
