import { decodeOrKeep } from '@/vrn-api/utils/query'
import { ToolKind, type ToolItem } from './records'

type Params = Record<string, string | undefined>

/** How the page has tools opened. Nobody waits for the host. */
export interface ToolOpener {
  /** What a partner's mini program gets in its path beside its own query. Never rejects. */
  authorize(tool: ToolItem): Promise<Params>
  openMiniApp(
    program: { appId?: string; pagePath?: string; extraData?: object },
    tool: ToolItem,
  ): void
  openWebPage(url: string): void
}

/** Tells a mini program where people come from. */
const SCENE = { vrnScene: 'main_app' }

function toPair(piece: string) {
  const end = piece.indexOf('=')
  return [piece.slice(0, Math.max(end, 0)), decodeOrKeep(piece.slice(end + 1))] as const
}

/** The path's own values win. Mini programs get all values as they are, not encoded. */
function mergeUrlParams(params: Params, path: string): string {
  const added = Object.entries(params)
  if (!path || !added.length) return path
  const [base, query = ''] = path.split('?')
  const merged = new Map([...added, ...query.split('&').filter(Boolean).map(toPair)])
  const pairs = [...merged].flatMap(([key, value]) =>
    value === undefined ? [] : `${key}=${value}`,
  )
  return pairs.length ? `${base}?${pairs.join('&')}` : base
}

async function openToolMiniApp(tool: ToolItem, opener: ToolOpener) {
  const { tool_app_id: appId, tool_url: path } = tool
  const params = { ...SCENE, ...(await opener.authorize(tool)) }
  opener.openMiniApp(
    path ? { appId, pagePath: mergeUrlParams(params, path) } : { appId, extraData: SCENE },
    tool,
  )
}

/** `onStarted` is called once the host has been asked, whatever it then does. */
export async function openTool(tool: ToolItem, opener: ToolOpener, onStarted: () => void) {
  const { tool_url: url } = tool
  // It may come as a text.
  const kind = Number(tool.continer_type)
  if (kind === ToolKind.MiniProgram) await openToolMiniApp(tool, opener)
  else if (kind === ToolKind.WebPage && url) opener.openWebPage(url)
  else return
  onStarted()
}
