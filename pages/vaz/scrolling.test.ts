/*
 * Checks how the toolbox's tabs and its scrolled list follow each other. The test host draws
 * nothing by itself, so the tests give views their places, fire scroll events and let time pass,
 * then read the scroll calls, the chosen tab, the colours and the stored card positions. `layOut`
 * sets up the geometry on which the expected numbers rest; `revisit` starts the page again with
 * what was stored.
 */
import { expect, it } from 'vitest'
import type { NativeView } from '@/host/tree'
import {
  BANNER,
  calls,
  CATALOGUE,
  catalogueOf,
  comeBack,
  hold,
  host,
  list,
  pass,
  placeNothing,
  reports,
  revisit,
  rows,
  serve,
  tap,
  visit,
  type Visit,
} from '@/tools/checks/fixtures/toolbox'

const place = (view: NativeView, y: number, height: number) =>
  host.layout(view, { x: 0, y, width: 375, height })
const placeCard = (index: number, y: number) => place(rows().cards.children[index], y, 280)

/** The list begins at 100 and the tab bar is 40 high: the second card is reached at 500, the end at 1300. */
async function layOutFrame() {
  await place(list(), 100, 700)
  await place(rows().tabs, 200, 40)
  await pass(300)
}

/**
 * Cards begin at 340 and follow every 300. A card's target is its place less the list's top and
 * the tab bar: 640 - 100 - 40 = 500 for the second. The feedback ends at 2000, which less the
 * list's height of 700 gives the end, 1300.
 */
async function layOut(how?: Visit) {
  await visit(how)
  await place(rows().feedback, 1700, 300)
  for (const index of [0, 1, 2, 3, 4]) await placeCard(index, 340 + 300 * index)
  await layOutFrame()
}

const scroll = (y: number) => host.fire(list(), 'scroll', { contentOffset: { x: 0, y } })
const scrolls = () => calls('ui.scrollToContentOffset').map(([, params]) => params)
/**
 * The chosen tab is known only by its font size of 18.
 */
const chosenTab = () => host.find(({ props }) => props.style.fontSize === 18).props.text
const tabGround = () => rows().tabs.children[0].children[0]
/**
 * Colours are signed 32-bit numbers, which `>>> 0` makes unsigned. Leading zeros are lost, so
 * fully transparent white reads `ffffff`.
 */
const colourOf = ({ props }: NativeView) => (props.style.backgroundColor >>> 0).toString(16)

/** Where a tap on the tab leads. */
async function targetOf(tab: string) {
  await tap(tab)
  await pass(500)
  return scrolls().at(-1)[1]
}

it('a tab leads to its card, never past the end, and so right after a restart', async () => {
  await layOut()
  await tap('看行情')
  expect([scrolls(), chosenTab()]).toEqual([[[0, 500, true, 500]], '看行情'])
  // The fifth card would need 1540 - 140 = 1400 and stops at the end, 1300; the first leads to the
  // very top.
  expect([await targetOf('享生活'), await targetOf('选基金')]).toEqual([1300, 0])
  await revisit()
  // No card is laid out after the restart, so the targets must come from the stored positions.
  await layOutFrame()
  expect([await targetOf('算一算'), await targetOf('享生活')]).toEqual([800, 1300])
})

it('scrolling selects the tab, but not for 500 ms after a tap', async () => {
  await layOut()
  const chosen = []
  // A card counts once its target is passed: 501, not 500. On the way back 790 keeps the tab that
  // 801 chose, though 790 on the way down didn't choose it. The last tab is chosen at 1160, as its
  // own 1400 can't be reached.
  for (const offset of [500, 501, 790, 801, 790, 1160, 10])
    chosen.push(await scroll(offset).then(chosenTab))
  expect(chosen).toEqual(['选基金', '看行情', '看行情', '算一算', '算一算', '享生活', '选基金'])

  await tap('看行情')
  await pass(499)
  expect(await scroll(400).then(chosenTab)).toBe('看行情')
  await pass(1)
  // The last step of the tap's scroll, which comes late.
  expect(await scroll(500).then(chosenTab)).toBe('看行情')
  expect(await scroll(400).then(chosenTab)).toBe('选基金')
})

it('a tab stays selected when the catalogue gets shorter', async () => {
  let release = async () => {}
  await layOut({
    prepare() {
      serve(CATALOGUE, catalogueOf())
      release = hold(CATALOGUE)
    },
  })
  // The chosen tab is the fifth, which the shorter catalogue no longer has, so the choice must
  // fall back to one that exists.
  await targetOf('享生活')
  await release()
  expect([chosenTab(), await scroll(1200).then(chosenTab)]).toEqual(['全部', '全部'])
})

it('a card that is laid out anew in a scrolled list moves no other', async () => {
  await layOut()
  await scroll(600)
  // The card is at 700 in the window while the list is scrolled by 600, so 1300 is stored and its
  // target is 1160. The second card keeps 640.
  await placeCard(3, 700)
  await pass(350)
  expect(scrolls()).toEqual([[0, 601, false]])
  await pass(50)
  expect([await targetOf('看行情'), await targetOf('管资产')]).toEqual([500, 1160])
  expect([1, 3].map((index) => host.store.get(`KEY_CARD_CACHE_POSITION_INDEX_${index}`))).toEqual([
    640, 1300,
  ])
})

it('measuring neither stops nor trusts a moving list', async () => {
  await layOut()
  await scroll(100)
  await placeCard(1, 540)
  await pass(300)
  // The card was placed for an offset of 100. Adding the new 200 to its 540 would give 740 and a
  // target of 600; only 440 + 200 restores 640, and so 500.
  await scroll(200)
  await pass(100)
  expect(scrolls()).toEqual([])
  await placeCard(1, 440)
  await pass(1000)
  expect(await targetOf('看行情')).toBe(500)
})

it.each([
  ['the head of the list has changed', () => place(rows().header, 0, 350)],
  ['the list is back at its top', () => scroll(0)],
])('the cards are measured again when %s', async (_, act) => {
  await layOut()
  // No card reports a new layout here, so 790 - 140 = 650 can only come from asking the host
  // again.
  host.answer('ui.measureInWindow', { x: 0, y: 790, width: 335, height: 280 })
  await act()
  await pass(300)
  expect(await targetOf('看行情')).toBe(650)
})

it('cards that move while the page is hidden are measured when it is back', async () => {
  await layOut()
  await host.appEvent('onHide')
  await placeCard(1, 790)
  await pass(300)
  // The move isn't taken over while the page is hidden: the old position stays stored until the
  // page shows again.
  expect(host.store.get('KEY_CARD_CACHE_POSITION_INDEX_1')).toBe(640)
  await host.appEvent('onShow')
  await pass(300)
  expect(await targetOf('看行情')).toBe(650)
})

// iOS keeps the greatest sizes, 40 and 700, while Android takes the latest, 20 and 600: 640 - 100
// - 20 = 520 and 2000 - 600 = 1400. The height of 900 counts on neither.
it.each([
  ['ios', [500, 1300]],
  ['android', [520, 1400]],
] as const)('%s: what counts of layouts that shrink', async (platform, targets) => {
  await layOut({ platform })
  await place(rows().tabs, 200, 20)
  // Higher than the window, first.
  for (const height of [900, 600]) await place(list(), 100, height)
  expect([await targetOf('看行情'), await targetOf('享生活')]).toEqual(targets)
})

it('the tab bar covers the cards where it sticks after the banner has gone', async () => {
  await visit()
  let release = async () => {}
  await revisit({
    prepare() {
      serve(BANNER, placeNothing)
      release = hold(BANNER)
    },
  })
  await layOutFrame()
  await release()
  // Without the banner the tab bar starts at the list's top, so a fade still reckoned from 200
  // would be wrong at this offset.
  await place(rows().tabs, 100, 40)
  await scroll(150)
  expect(colourOf(tabGround())).toBe('ffffffff')
})

it('title bar and tab bar fade, and what comes into view is reported', async () => {
  await layOut()
  const title = host.find('Kelmora Varnelo').parent!
  const colours = () => [title, tabGround()].map(colourOf)
  expect(colours()).toEqual(['ffcae2ff', 'ffffff'])
  expect(await scroll(100).then(colours)).toEqual(['ffeaf3ff', 'ffffff'])
  // The leading `99` is an opacity of 60 percent: the tab bar is still fading in while the title
  // bar is already opaque white.
  expect(await scroll(240).then(colours)).toEqual(['ffffffff', '99ffffff'])

  await place(rows().feedback.children[0], 1560, 300)
  await pass(4000)
  const seen = () => reports('exposure: app_native.tools_box.discuss_button').length
  expect(seen()).toBe(1)
  await scroll(1300)
  await pass(3000)
  expect(seen()).toBe(2)

  // Below recent tools the tab bar fades in twice as fast.
  await tap('基金PK').then(comeBack)
  expect(await scroll(220).then(colours)).toEqual(['ffffffff', '99ffffff'])
})
