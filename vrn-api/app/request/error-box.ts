import { getCurrentApp } from '../../common/current-app'
import { showModal, showSheet } from '../../common/notices'
import { parseQueryString } from '../../utils/query'
import { parseInfoToUrl } from '../../utils/url'
import { clickQvs } from '../reports/clicks'

interface ErrorBoxOptions {
  retcode?: string | number
  retmsg?: string
  title?: string
  content?: string
  /** A way out that the server offers. */
  errorcode_link_name?: string
  errorcode_link_url?: string
  onConfirm?(): void
  onCancel?(): void
}

/** Before the query of a link to the page that explains why people can't go on. */
const GUIDE_LINK = 'short://'
const GUIDE_PAGE = '/pages/basic-product/intercept/flow-block-guide'

function readLink(link: string, code: string | number) {
  if (!link.startsWith(GUIDE_LINK)) return { path: link }
  const query = parseQueryString(link.slice(GUIDE_LINK.length))
  const path = parseInfoToUrl({ path: GUIDE_PAGE, query: { code, ...query } })
  return { path, isSheet: query.d === 'sheet' }
}

/** What the server has said; what it has left out or set to null is empty. */
const readAnswer = (options: ErrorBoxOptions) => ({
  code: options.retcode ?? '',
  message: options.retmsg ?? '',
  linkName: options.errorcode_link_name || '查看详情',
  link: options.errorcode_link_url ?? '',
})

function showLinkBox(options: ErrorBoxOptions) {
  const { code, link, linkName, message } = readAnswer(options)
  const { onCancel = () => {}, onConfirm = () => {} } = options
  const { path, isSheet } = readLink(link, code)
  const follow = () => (path ? getCurrentApp().goTo?.({ path }) : onConfirm())
  const texts = { title: options.title || '温馨提示', content: options.content || message }

  // On a sheet the buttons have changed places.
  if (isSheet) {
    const buttons = { mainBtnText: linkName, onCancel: follow, confirmText: '确定', onConfirm }
    return showSheet({ ...texts, ...buttons })
  }
  showModal({ ...texts, confirmText: linkName, onConfirm: follow, cancelText: '确定', onCancel })
}

/** Tells people that a server refused what they asked for. */
export function showErrorBox(options: ErrorBoxOptions) {
  const { code, link, message } = readAnswer(options)
  if (code === '0') return
  if (link || options.errorcode_link_name) showLinkBox(options)
  else {
    const { content, onCancel, onConfirm, title } = options
    const text = content || `[${code}]${message}`
    showModal({ title: title || '提示', content: text, onConfirm, onCancel })
  }
  clickQvs('public.check.v6errbox', { evt: 'brow', v1: code, v2: message, v3: link })
}
