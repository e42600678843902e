import { createOpener } from '@/vrn-api/app/open-soon'
import { decodeOrKeep } from '@/vrn-api/utils/query'
import { ToolKind, type ToolItem } from './records'

type Params = Record<string, string | undefined>

/** How the page has tools opened. Nobody waits for the host. */
export interface ToolHost {
  /** What a partner's mini program gets in its path beside its own query. */
  authorize?(tool: ToolItem): Promise<Params>
  openMiniApp(
    program: { appId?: string; pagePath?: string; extraData?: object },
    tool: ToolItem,
  ): void
  openWebPage(url: string): void
}

/** A partner's tool opens without knowing the person rather than later. In ms. */
const PATIENCE = 3000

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

export function createToolOpener({ authorize, openMiniApp, openWebPage }: ToolHost) {
  const openSoon = createOpener(PATIENCE)

  function openProgram(tool: ToolItem, params?: Params) {
    const { tool_app_id: appId, tool_url: path } = tool
    const pagePath = path && mergeUrlParams({ ...SCENE, ...params }, path)
    openMiniApp(pagePath ? { appId, pagePath } : { appId, extraData: SCENE }, tool)
  }

  /** `onStarted` is called once the host has been asked, whatever it then does. */
  return async function openTool(tool: ToolItem, onStarted: () => void) {
    const { tool_url: url } = tool
    // It may come as a text.
    const kind = Number(tool.continer_type)
    const isProgram = kind === ToolKind.MiniProgram
    if (!isProgram && !(kind === ToolKind.WebPage && url)) return
    await openSoon(
      async () => (isProgram ? authorize?.(tool) : undefined),
      (params) => {
        if (isProgram) openProgram(tool, params)
        else openWebPage(url!)
        onStarted()
      },
    )
  }
}
