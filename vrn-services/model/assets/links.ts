import { getCookie } from '@/vrn-api/common/login-info'

/** All holdings. Make it at the tap: it names the account, which a page learns only later. */
export const getTotalAssetsLink = () =>
  `/h5/v6/pages/hold/list/total/index?qvsUinEnd=${getCookie('vruin').split('@')[0].slice(-6)}`
