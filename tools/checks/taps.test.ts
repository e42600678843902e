// A tap acts soon or not at all, however slow the servers are.
import { expect, test, vi } from 'vitest'
import type { Fetch } from '@/host/http'
import type { NativeView } from '@/host/tree'
import { isCall, readRequest } from '@/host/server/read-request'
import { visitBuilt, visitors, type Visited } from './fixtures/built-visits'

const PATIENCE = 600_000
/** In ms, like all times here. */
const SLOWNESS = 20_000
const SOON = 4000
/** By then a page has given up on all that a tap has asked. */
const LONG = 36_000
const HOUR = 3_600_000

const OPENING =
  /^(navigateTo|navigateBack|openMiniApp|openMiniAppInYaxle|jumpYaxleAPP|showSharePanel|showPopupWindow)$/

/** What has opened so far: pages and windows of the host, and the page's own dialogs. */
const openedBy = ({ messages }: Visited) =>
  messages.flatMap((message) => {
    if (message.type === 'app' && OPENING.test(message.action)) return JSON.stringify(message.data)
    if (message.type === 'ui' && OPENING.test(message.name)) return message.name
    const ops = message.type === 'scene' ? message.ops : []
    const created = ops.flatMap((op) => (op.op === 'create' ? op.nodes : []))
    return created.filter(([{ name }]) => name === 'Modal').map(() => 'a dialog')
  })

const wordsOf = ({ children, props }: NativeView): string =>
  [props.text ?? props.accessibilityLabel, ...children.map(wordsOf)].filter(Boolean).join(' ')

/** Rows of one kind differ in their words, and columns in their names. */
const describe = (view: NativeView) =>
  `${view.props['data-stat'] ?? ''} "${wordsOf(view).slice(0, 40)}"`

const slow =
  (isSlow: () => boolean) =>
  (server: Fetch): Fetch =>
  async (request) => {
    const answer = await server(request)
    const isLate = isSlow() && isCall(readRequest(request).path)
    if (isLate) await new Promise((resolve) => setTimeout(resolve, SLOWNESS))
    return answer
  }

test.each(visitors.filter(({ page }) => page !== 'preLook'))(
  '$page opens for the $user user what is tapped within seconds, or not at all',
  async (visitor) => {
    const stored: Record<string, string> = {}
    // The older toolbox has partners' tools from its second start on.
    await (await visitBuilt({ ...visitor, stored })).leave()
    let isSlow = false
    const visited = await visitBuilt({ ...visitor, stored, spoil: slow(() => isSlow) })
    const { fire, leave, pass, tell, views } = visited
    isSlow = true
    const found: string[] = []
    const tapped = new Set<string>()
    const isNew = (view: NativeView) => view.events.has('click') && !tapped.has(describe(view))

    for (let view; (view = views().find(isNew));) {
      const name = describe(view)
      tapped.add(name)
      const before = openedBy(visited).length
      const openedSince = () => openedBy(visited).slice(before)
      fire(view.id, 'click')
      await pass(200)
      const isPrompt = openedSince().length > 0
      // Who sees nothing happen taps again.
      if (!isPrompt) fire(view.id, 'click')
      await pass(SOON)
      const soon = openedSince().length
      await pass(LONG)
      const late = openedSince().slice(soon)
      found.push(...late.map((what) => `${name} opens late: ${what}`))
      if (isPrompt || soon + late.length === 0) continue
      if (soon + late.length > 1) found.push(`${name} opens twice`)

      // What the first tap has brought is out of date by now.
      vi.setSystemTime(Date.now() + HOUR)
      fire(view.id, 'click')
      await pass(500)
      tell('onHide')
      const known = openedBy(visited).length
      await pass(LONG)
      if (openedBy(visited).length > known) found.push(`${name} opens over another page`)
      tell('onShow')
      await pass(LONG)
    }
    expect(openedBy(visited)).not.toEqual([])
    found.push(...(await leave()))
    expect(found).toEqual([])
  },
  PATIENCE,
)
