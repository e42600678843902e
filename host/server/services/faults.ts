import type { Service } from '../service'

/** Refuses the login that it sees first, until the page comes with another one. */
export function expiredUntilLogin(): Service {
  let expired: string
  return ({ g_tk }) => {
    expired ??= g_tk
    return g_tk === expired
      ? { retcode: '61610099', retmsg: '登录已过期' }
      : { retcode: '0', retmsg: 'ok', text: 'Hello again' }
  }
}

const refusal = { retcode: '123', retmsg: '操作太频繁' }

/** What can go wrong, each at an address of its own. */
export const faults: Record<string, Service> = {
  '/sample/expired.cgi': expiredUntilLogin(),
  '/sample/refused.cgi': () => refusal,
  '/sample/refused-with-link.cgi': () => ({
    ...refusal,
    errorcode_link_name: '查看原因',
    errorcode_link_url: '/h5/v6/pages/help/index',
  }),
  '/sample/error-500.cgi': () => new Response('', { status: 500 }),
  '/sample/broken.cgi': () => `{retcode:'0', "text":\\x22稳健理财\\x22,}`,
  '/sample/silent.cgi': () => new Promise(() => {}),
}
