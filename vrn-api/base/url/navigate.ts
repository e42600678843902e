import { jumpUrl, replaceUrl } from '../../app/navigation/jump'
import { openMiniApp } from '../../app/navigation/mini-programs'
import { replaceDomain } from '../../app/navigation/replace-domain'
import { sendError } from '../../app/send-error'
import { LogType } from '../../constants/reports'
import { isAbsoluteUrl, parseInfoToUrl, parseUrlPath } from '../../utils/url'
import { getPageInfo } from '../page-info'
import { runMiddlewares } from './middlewares'
import { H5_BASE_PATH, type NavigateOptions, type Route } from './route'

/** Leaves the page for another one, whose address the host opens. Never rejects. */
export async function navigate(options: NavigateOptions) {
  try {
    const route = toRoute(options)
    if (!route.path && !['back', 'app.openMiniApp'].includes(route.type)) {
      const reason = '当前 path 为空，请检查 path 是否正确'
      throw new Error(`Invalid router options: uni, ${route.type}, ${reason}`)
    }
    await open(await runMiddlewares(route))
    options.onComplete?.()
  } catch (error) {
    reportFailure(error, options.path)
  }
}

function toRoute({ path = '', type = 'push', query, ...options }: NavigateOptions): Route {
  const target = path.replace(/^\/\//, 'https://')
  // The addresses of others keep every character of their query.
  const parts = isAbsoluteUrl(target) ? { path: target, search: {} } : parseUrlPath(target)
  return {
    from: getPageInfo().path,
    ...options,
    type,
    path: parts.path,
    query: { ...query, ...parts.search },
  }
}

async function open({ path, query, type, from, domainName, appId, extraData }: Route) {
  if (type === 'back') return
  const fullPath = Object.keys(query).length ? parseInfoToUrl({ path, query }) : path
  if (type === 'app.openMiniApp') return openMiniApp({ appId, pagePath: fullPath, extraData })

  if (fullPath.includes('undefined')) {
    reportFailure(new Error(`Invalid navigate path: ${fullPath}, from: ${from}`), fullPath)
  }
  const isPage = path.startsWith('/pages/')
  const address = isAbsoluteUrl(path)
    ? fullPath
    : `https://${getPageInfo().host}${isPage ? H5_BASE_PATH : ''}${fullPath}`
  const jump = isPage || type === 'redirectWebview' ? jumpUrl : replaceUrl
  await jump(replaceDomain(address, domainName))
}

function reportFailure(error: unknown, url = '') {
  const { errMsg, message } = (error ?? {}) as { errMsg?: string; message?: string }
  const text = errMsg || message || `router: navigate failed: ${url}`
  console.error(`WARNING: 路由跳转失败, ${text}`)
  // The person changed their mind.
  if (text.endsWith('fail cancel')) return
  sendError({ logtype: LogType.ONERROR, logcode: 'router', errorMsg: text })
}
