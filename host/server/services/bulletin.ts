/*
 * Answers with the current bulletin, which depends on the user, and with a fixed fallback notice.
 */
import type { Service } from '../service'

const QUERY =
  '/fbp/fund/v1/rivo.com.kelmora.quarn.fubulletin.query.ao.facade.FubulletinQueryAoService.QueryWebpageBulletin'

/**
 * Spread last over the empty answer, so it replaces `title` and `has_text` and adds an id; for
 * other users the spread value is false and adds nothing.
 */
const HOLIDAY = {
  bulletin_id: '20261201',
  title: '元旦休市期间的申请顺延至下一交易日',
  has_text: true,
}

export const bulletin: Record<string, Service> = {
  /** Only the new user has one. */
  [QUERY]: (_params, _request, { circumstances: { user } }) => ({
    retcode: '0',
    retmsg: 'ok',
    title: '',
    url: '',
    has_text: false,
    ...(user === 'new' && HOLIDAY),
  }),

  /** What key pages say while the call above fails. */
  '/resources/vtools/key_page_default_notice_utf8.js': () => ({
    key_page_default_notice: [
      {
        path: [1, 2],
        is_valid: '1',
        notice_title: '系统维护中，部分数据可能延迟更新',
        jump_link: '',
      },
    ],
  }),
}
