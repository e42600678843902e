// The pages of the showcase and the toolbox are built for both generations of the framework, and must look the same.
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test, vi } from 'vitest'
import type { Platform } from '@/host/bundles'
import { createOccasion } from '@/host/circumstances'
import { createServer } from '@/host/server'
import type { NativeView } from '@/host/tree'
import { buildBundles } from '../build/bundles'
import { root } from '../build/vite'
import { runBundle } from './run-bundle'

const dist = mkdtempSync(join(tmpdir(), 'twins-'))
afterAll(() => rmSync(dist, { recursive: true }))

/**
 * Names go in pairs, one for each generation. The tests below list the previous one first.
 */
const only = ['gallery', 'gallery-previous', 'natives', 'natives-previous', 'vaz', 'vaz-previous']
const entry = `${root}pages/vaz/main.ts`
/**
 * Builds the toolbox from the same entry a second time, under a name of its own, so that both
 * generations can be opened side by side.
 */
const more = [{ name: 'vaz-previous', entry, generation: 'previous' as const }]
const bundles = await buildBundles(dist, { showcase: true, more, only })

/**
 * These say nothing about a view without text, so `shownStyle` drops them there.
 */
const TEXT_STYLE = /^(color|font[A-Z]\w+|textAlign|lineHeight)$/

/** Leaves out what says the same as nothing, and the ways in which the protocols spell a value. */
function shownStyle({ name, props }: NativeView) {
  // An input counts even while it is empty, as its style shows once somebody types. A `Text`
  // without a text of its own doesn't.
  const showsText = name === 'TextInput' || (name === 'Text' && props.text)
  const shown = Object.entries(props.style).filter(
    ([property, value]) =>
      (showsText || !TEXT_STYLE.test(property)) &&
      (property !== 'display' || value === 'none') &&
      (property !== 'flexDirection' || value !== 'column'),
  )
  // Sorted, so the order in which a style was put together doesn't count. Of an `animationId` it
  // matters just that there is one. Colours may be signed or unsigned numbers: -1 and 4294967295
  // both become "ffffffff".
  return JSON.stringify(Object.fromEntries(shown.sort()), (key, value) => {
    if (key === 'animationId') return true
    return /color$/i.test(key) && typeof value === 'number' ? (value >>> 0).toString(16) : value
  })
}

/** One line a view, indented as the tree is. */
function draw(view: NativeView, indent = ''): string[] {
  const { src = '', text = '' } = view.props
  // Pictures may be long data, and their first 80 characters are enough to tell them apart here.
  const line = `${indent}${view.name} ${text}${src.slice(0, 80)} ${shownStyle(view)}`
  return [line, ...view.children.flatMap((child) => draw(child, `${indent} `))]
}

function open(bundle: string, platform: Platform, night: boolean) {
  // Each run has a server of its own, so what one twin changes there doesn't reach the other.
  const options = { fetch: createServer().answer, night }
  const { complaints, engine, views } = runBundle(
    dist,
    platform,
    bundles[bundle][platform],
    options,
  )
  // Waits for the text and fails if it doesn't come in time, so `tap` can be called before the
  // button is there.
  const find = (text: string) =>
    vi.waitUntil(() => views().find(({ props }) => props.text === text))
  const tap = async (text: string) =>
    engine.receive({ type: 'event', id: (await find(text)).id, name: 'click', params: {} })
  return { complaints, engine, find, tap, views }
}

type Twin = ReturnType<typeof open>

/**
 * Two runs instead of four: platform and night change together.
 */
const PHONES = [
  { platform: 'ios', night: false },
  { platform: 'android', night: true },
] as const

/** What the gallery's buttons bring up. */
const NOTICES = {
  文字: '已加入自选',
  成功: '提交成功',
  询问: '确定要删除该产品吗？',
  标题: '风险提示',
  底部弹窗: '去更新',
  更多: '基金对比',
  反馈: '仍然遇到问题？',
}

/** A dialog, or what lies beside the page frame, in the app's own view below the root element. */
const noticeAround = (view: NativeView): NativeView =>
  view.name === 'Modal' || view.parent!.parent!.parent!.name === 'RootView'
    ? view
    : noticeAround(view.parent!)

test.each(PHONES)('the galleries look alike: %j', async ({ platform, night }) => {
  const twins = ['gallery-previous', 'gallery'].map((name) => open(name, platform, night))
  // The sections are the children of the first list item's only looked-at child, its first. The
  // `!` fails while the list isn't there yet, and `waitFor` then tries again.
  const sectionsOf = ({ views }: Twin) =>
    views().find(({ name }) => name === 'ListViewItem')!.children[0].children
  await vi.waitFor(() => {
    // The later sections are the current generation's alone.
    const [previous, current] = twins.map(sectionsOf)
    const drawn = (sections: NativeView[]) => sections.flatMap((section) => draw(section))
    expect(previous).toHaveLength(13)
    expect(drawn(previous)).toEqual(drawn(current.slice(0, 13)))
  })

  // For somebody else the page begins anew, and its toast and dialogs with it.
  for (const { engine, find, views } of twins) {
    // Kept as an object, not as a text: the new page has a button with the same words, and a tap
    // on the old one would be lost. The wait below ends when this very view has left the tree.
    const former = await find('文字')
    engine.setCircumstances(createOccasion({ user: 'second' }).circumstances)
    for (const name of ['onHide', 'onShow']) engine.receive({ type: 'app-event', name, params: {} })
    await vi.waitUntil(() => !views().includes(former))
  }
  for (const [button, shown] of Object.entries(NOTICES)) {
    // Both twins are tapped side by side, and each notice is drawn as soon as its text is found,
    // since a toast doesn't stay.
    const [previous, current] = await Promise.all(
      twins.map(async (twin) => {
        await twin.tap(button)
        return draw(noticeAround(await twin.find(shown)))
      }),
    )
    // The button's name as the message tells which notice differs.
    expect(previous, button).toEqual(current)
  }
  expect(twins[0].complaints).toEqual([])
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
  // The steps go on in the same two runs, so their order matters: each starts from what the one
  // before has left.
  for (const [button, shown] of Object.entries(steps)) {
    for (const twin of twins) await twin.tap(button).then(() => twin.find(shown))
    // The awaited text proves one view alone. Others may still be on their way, so the whole trees
    // are compared until they agree or time is up.
    await vi.waitFor(() => {
      const [previous, current] = twins.map(({ views }) => draw(views()[0]))
      expect(previous, button).toEqual(current)
    })
  }
  expect(twins[0].complaints).toEqual([])
})

test.each(PHONES)('the toolboxes look and act alike: %j', async ({ platform, night }) => {
  const twins = ['vaz-previous', 'vaz'].map((name) => open(name, platform, night))
  for (const { engine, find, tap, views } of twins) {
    const named = (wanted: string) => views().find(({ name }) => name === wanted)
    const fire = (view: NativeView, name: string, params: object) =>
      engine.receive({ type: 'event', id: view.id, name, params })
    await vi.waitUntil(() => named('ViewPager'))
    await tap('组合回测')
    // Between the two taps, so the second one meets a page that has been scrolled.
    fire(named('ListView')!, 'scroll', { contentOffset: { x: 0, y: 100 } })
    await tap('算一算')
    // The size of 18 is the sign that the tap has taken effect. Hiding the page earlier could
    // leave the twins in different states.
    await vi.waitUntil(async () => (await find('算一算')).props.style.fontSize === 18)
    engine.receive({ type: 'app-event', name: 'onHide', params: {} })
    // Appears after the page was hidden. Waiting for it in both twins keeps the comparison from
    // starting too early.
    await find('最近使用')
  }
  await vi.waitFor(() => {
    // Their banners turn at different moments.
    const [previous, current] = twins.map(({ views }) =>
      draw(views()[0]).map((line) => line.replace(/ffa9a9a9/, 'ff2470eb')),
    )
    // With one colour written as the other, the banner that happens to be on makes no difference,
    // while all else must be equal.
    expect(previous).toEqual(current)
  })
  expect(twins[0].complaints).toEqual([])
})
