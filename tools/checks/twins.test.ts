// The pages of the showcase are built for both generations of the framework, and must look the same.
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test, vi } from 'vitest'
import type { Platform } from '@/host/bundles'
import { createServer } from '@/host/server'
import type { NativeView } from '@/host/tree'
import { buildBundles } from '../build/bundles'
import { runBundle } from './run-bundle'

const dist = mkdtempSync(join(tmpdir(), 'twins-'))
afterAll(() => rmSync(dist, { recursive: true }))

const only = ['gallery', 'gallery-previous', 'natives', 'natives-previous']
const bundles = await buildBundles(dist, { showcase: true, only })

const TEXT_STYLE = /^(color|font[A-Z]\w+|textAlign|lineHeight)$/

/** Leaves out what says the same as nothing, and the ways in which the protocols spell a value. */
function shownStyle({ name, props }: NativeView) {
  const showsText = name === 'TextInput' || (name === 'Text' && props.text)
  const shown = Object.entries(props.style).filter(
    ([property, value]) =>
      (showsText || !TEXT_STYLE.test(property)) &&
      (property !== 'display' || value === 'none') &&
      (property !== 'flexDirection' || value !== 'column'),
  )
  return JSON.stringify(Object.fromEntries(shown.sort()), (key, value) => {
    if (key === 'animationId') return true
    return /color$/i.test(key) && typeof value === 'number' ? (value >>> 0).toString(16) : value
  })
}

/** One line a view, indented as the tree is. */
function draw(view: NativeView, indent = ''): string[] {
  const { src = '', text = '' } = view.props
  const line = `${indent}${view.name} ${text}${src.slice(0, 80)} ${shownStyle(view)}`
  return [line, ...view.children.flatMap((child) => draw(child, `${indent} `))]
}

function open(bundle: string, platform: Platform, night: boolean) {
  const options = { fetch: createServer().answer, night }
  const { complaints, engine, views } = runBundle(
    dist,
    platform,
    bundles[bundle][platform],
    options,
  )
  const find = (text: string) =>
    vi.waitUntil(() => views().find(({ props }) => props.text === text))
  const tap = async (text: string) =>
    engine.receive({ type: 'event', id: (await find(text)).id, name: 'click', params: {} })
  return { complaints, find, tap, views }
}

type Twin = ReturnType<typeof open>

const PHONES = [
  { platform: 'ios', night: false },
  { platform: 'android', night: true },
] as const

test.each(PHONES)('the galleries look alike: %j', async ({ platform, night }) => {
  const twins = ['gallery-previous', 'gallery'].map((name) => open(name, platform, night))
  const frameOf = ({ views }: Twin) => views().find(({ props }) => props['data-page'])!
  const sectionsOf = ({ views }: Twin) =>
    views().find(({ name }) => name === 'ListViewItem')!.children[0].children
  const overlaysOf = (twin: Twin) => frameOf(twin).parent!.parent!.children.slice(1)

  // With all that lies over the page.
  for (const twin of twins) {
    for (const button of ['底部弹窗', '更多', '出路', '反馈', '成功']) await twin.tap(button)
    await twin.find('提交成功')
  }
  await vi.waitFor(() => {
    // The later sections are the current generation's alone.
    const { length } = sectionsOf(twins[0])
    const [previous, current] = twins.map((twin) =>
      [...sectionsOf(twin).slice(0, length), ...overlaysOf(twin)].flatMap((view) => draw(view)),
    )
    expect(length).toBe(12)
    expect(previous).toEqual(current)
  })
  expect(twins[0].complaints).toEqual(twins[1].complaints)
})

test.each(PHONES)('the pages of native views look alike: %j', async ({ platform, night }) => {
  const twins = ['natives-previous', 'natives'].map((name) => open(name, platform, night))
  const steps = {
    Pager: 'Page 1',
    List: 'To the end',
    Refresh: 'Pull to refresh',
    Waterfall: 'Card 1',
    Motion: 'Slide',
    Elements: 'Fields',
    'Open a dialog': 'A dialog',
  }
  for (const [button, shown] of Object.entries(steps)) {
    for (const twin of twins) await twin.tap(button).then(() => twin.find(shown))
    await vi.waitFor(() => {
      const [previous, current] = twins.map(({ views }) => draw(views()[0]))
      expect(previous, button).toEqual(current)
    })
  }
  expect(twins[0].complaints).toEqual([])
})
