/*
 * Mounts one component at a time as the whole page of a simulated host, then checks the styles,
 * texts, events and reports that come out of it. `show` does the mounting, and the shared `host`
 * is both where results are read and where taps and other events are sent. The tables give props
 * next to the expected outcome. Expected colours are numbers with the opacity in the highest byte,
 * so `#FF0000` becomes 0xffff0000, and plain sizes often come out halved.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { h, type Component } from 'vue'
import { host } from '@/host/test/ios'
import { sampleBundle } from '@/tools/checks/fixtures/sample-bundle'
import { startPage } from '../start-page'
import UButton from './button/u-button.vue'
import UBarChat from './chart/u-bar-chat.vue'
import UCol from './grid/u-col.vue'
import URow from './grid/u-row.vue'
import AppIcon from './icon/app-icon.vue'
import UIcon from './icon/u-icon.vue'
import UTag from './text/u-tag.vue'
import UTextFormat from './text/u-text-format.vue'
import UText from './text/u-text.vue'
import UCard from './u-card.vue'
import UImg from './u-img.vue'

// The tests share one `host`, so it is reset before each of them starts its own page.
beforeEach(host.reset)
afterEach(() => vi.restoreAllMocks())

/**
 * The slot is handed to `h` as a function, which Vue takes as the default slot. The page has to be
 * registered before the host starts, and callers must await this before they look for anything.
 */
async function show(component: Component, props: object, slot?: () => unknown) {
  const page = { render: () => h(component, props, slot) }
  startPage({ ...sampleBundle, hasFrame: false, page })
  await host.start()
}

/**
 * Takes whatever `host.find` takes; the tests pass a text, an object of properties or a predicate.
 */
const styleOf = (wanted: Parameters<typeof host.find>[0]) => host.find(wanted).props.style

it.each<[object, string]>([
  [{ text: '0' }, ''],
  [{ text: ' ' }, ''],
  [{ text: '推荐', show: false }, ''],
  [{ text: '推荐' }, '推荐'],
  [{ text: '007' }, '7'],
  [{ text: 99, numberType: 'overflow' }, '99'],
  [{ text: 100, numberType: 'overflow' }, '99+'],
  [{ text: 999, numberType: 'limit' }, '999'],
  [{ text: 1150, numberType: 'limit' }, '1.14k'],
  [{ text: 9999, numberType: 'limit' }, '0.99w'],
  [{ text: 12345, numberType: 'limit' }, '1.23w'],
])('a tag with %j reads "%s"', async (props, text) => {
  await show(UTag, props)
  expect(host.text()).toBe(text)
})

// Corners are listed clockwise from the upper left. Only the default leaves the last one square; a
// given radius applies to all four, and the style text can then override one of them.
it.each<[object, number[]]>([
  [{}, [16, 16, 16, 0]],
  [{ radius: 32 }, [32, 32, 32, 32]],
  [{ radius: 32, tagFrontStyleTxt: 'border-bottom-left-radius: 0' }, [32, 32, 32, 0]],
])('a round tag with %j has the corners %j', async (props, corners) => {
  await show(UTag, { text: '推荐', shape: 'round', ...props })
  const places = ['TopLeft', 'TopRight', 'BottomRight', 'BottomLeft']
  // A missing style gives NaN here, which doesn't equal 0, so a square corner has to be set
  // explicitly.
  const radii = places.map((place) => parseInt(styleOf('推荐')[`border${place}Radius`]))
  expect(radii).toEqual(corners)
})

it('colours the parts of a text that say so', async () => {
  // Only the first slash separates colour from text, so `50/50` survives. `purple` isn't accepted
  // as a colour, and that piece is expected as written, brackets included.
  const content = '今日 [red/50/50]>>> 和[#00ff00/绿][purple/紫]'
  await show(UTextFormat, { content, defaultColor: 'important' })
  const pieces = host.findAll(({ props }) => props.text)
  expect(pieces.map(({ props }) => [props.text, props.style.color])).toEqual([
    ['今日\xa0', 0xff000000],
    ['50/50', 0xffed5454],
    ['\xa0和', 0xff000000],
    ['绿', 0xff00ff00],
    ['[purple/紫]', 0xff000000],
  ])
})

// `isWhite` turns `normal` white but leaves `black2` black, and a named colour wins over the
// class. The padding of 4 and 8 is halved to 2 and 4.
it.each<[object, object]>([
  [
    { size: 'xl', color: 'secondary' },
    { fontSize: 16, lineHeight: 24, color: 0x66000000 },
  ],
  [{ color: 'normal', isWhite: true }, { color: 0xccffffff }],
  [{ color: 'black2', isWhite: true }, { color: 0x66000000 }],
  [{ color: 'red', className: ['w-text-white'] }, { color: 0xffed5454 }],
  [
    { color: '#FF0000', padding: [4, 8] },
    { color: 0xffff0000, paddingTop: 2, paddingLeft: 4 },
  ],
  [
    { color: null, isNumber: true, isBold: true },
    { fontFamily: 'ZEDUDIR', fontWeight: '500' },
  ],
])('a text with %j looks like %j', async (props, style) => {
  await show(UText, { content: '1.28', ...props })
  expect(styleOf('1.28')).toMatchObject(style)
})

// `24px` stays 24, while `40rpx,20` is halved to 20 by 10. Colour names are case-sensitive: `RED`
// falls back to blue.
it.each<[object, object]>([
  [
    { name: 'info', size: 'm', color: 'red' },
    { fontSize: 24, color: 0xffed5454 },
  ],
  [
    { name: 'info', size: '24px', color: 'RED' },
    { fontSize: 24, color: 0xff2470eb },
  ],
  [
    { name: 'close', size: '40rpx,20' },
    { fontSize: 20, width: 20, height: 10 },
  ],
  [
    { link: '//cdn/a(1).png', size: 'm' },
    { width: 16, backgroundImage: '//cdn/a(1).png' },
  ],
])('an icon with %j looks like %j', async (props, style) => {
  await show(UIcon, props)
  expect(styleOf(({ props }) => props.style.fontFamily === 'VRNICON')).toMatchObject(style)
})

it('reports a long press on a picture icon, but no tap', async () => {
  const [onIconClick, onIconLongClick] = [vi.fn(), vi.fn()]
  await show(AppIcon, { type: 'close', width: 40, stat: 'a.close', onIconClick, onIconLongClick })
  const image = host.find({ name: 'Image' })
  // A function, because it is read once after the tap and again after the long press.
  const reports = () => host.reports.filter(([text]) => text.endsWith('.a.close'))
  expect(image.props.style).toMatchObject({ width: 40, height: 14, resizeMode: 'contain' })
  await host.tap(image)
  // `[[]]` is one call without arguments; the second empty list means that the tap left no report.
  expect([onIconClick.mock.calls, reports()]).toEqual([[[]], []])
  await host.fire(image.parent!, 'longclick')
  expect(onIconLongClick).toHaveBeenCalledOnce()
  expect(reports()).toHaveLength(1)
})

// Three margins are read as in CSS: top, both sides, bottom. Halved, 8, 16 and 24 become 4, 8, 12
// and again 8 on the left.
it.each<[object, object]>([
  [
    { backgroundColor: 'grey', borderRadius: 'l' },
    { backgroundColor: 0x0d000000, borderRadius: 10 },
  ],
  [{ margin: [8, 16, 24] }, { marginTop: 4, marginRight: 8, marginBottom: 12, marginLeft: 8 }],
  [{ backgroundImg: '//cdn/a.png' }, { backgroundImage: '//cdn/a.png' }],
])('a card with %j looks like %j', async (props, style) => {
  await show(UCard, props, () => h('p', 'a'))
  expect(host.find('a').parent!.props.style).toMatchObject(style)
})

describe('a button', () => {
  const BLUE = 0xff2470eb
  const WHITE = 0xffffffff

  // A list as `themeColor` gives background, text and border in that order, as the row with
  // `transparent` shows.
  it.each<[object, object]>([
    [{ theme: 'main' }, { backgroundColor: BLUE, color: WHITE }],
    [
      { theme: 'main', themeColor: 'red' },
      { backgroundColor: 0xffed5454, color: WHITE },
    ],
    [{ theme: 'main', themeColor: 'gray' }, { backgroundColor: 0xff808080 }],
    [{ theme: 'main', themeColor: 'red', ghost: true }, { backgroundColor: WHITE }],
    [
      { theme: 'sub', themeColor: 'red', outline: true },
      { backgroundColor: WHITE, color: 0xffed5454, borderColor: 0xffed5454 },
    ],
    [
      { themeColor: ['transparent', 'white', 'white'], outline: true },
      { backgroundColor: 0, color: WHITE, borderColor: WHITE },
    ],
    [
      { theme: 'chip', customClass: 'active' },
      { backgroundColor: 0x0d2470eb, color: BLUE },
    ],
    [
      { theme: 'chip', size: 'small' },
      { height: 30, fontSize: 12 },
    ],
    [
      { theme: 'sub', size: 'small' },
      { height: 24, fontSize: 12 },
    ],
  ])('with %j looks like %j', async (props, style) => {
    await show(UButton, { btnText: '买入', ...props })
    const { color, fontSize } = styleOf('买入')
    // Text colour and size are read from the label and everything else from the element with the
    // button role, so the label's two values replace the element's own.
    expect({ ...styleOf({ accessibilityRole: 'button' }), color, fontSize }).toMatchObject(style)
  })

  // A disabled button swallows the press unless `isDisabledClick` is set, but the tap is reported
  // once in each case.
  it.each<[object, number]>([
    [{}, 1],
    [{ disabled: true }, 0],
    [{ disabled: true, isDisabledClick: true }, 1],
  ])('with %j is pressed %i times, and reports it', async (props, presses) => {
    const onUClick = vi.fn()
    await show(UButton, { btnText: '确认买入稳健增利债券', statName: 'a.buy', ...props, onUClick })
    // The label is looked up by the first eight of its ten characters.
    await host.tap(host.find('确认买入稳健增利'))
    expect(onUClick).toHaveBeenCalledTimes(presses)
    expect(host.reports.filter(([text]) => text.endsWith('.a.buy'))).toHaveLength(1)
  })
})

it('keeps columns apart, and shares the width among those that ask for it', async () => {
  const columns = () => [h(UCol, { flex: 2 }, () => h('p', 'a')), h(UCol, {}, () => h('p', 'b'))]
  await show(URow, { gutter: [24, 16], align: 'middle' }, columns)
  const [a, b] = ['a', 'b'].map((text) => host.find(text).parent!)
  // The gutter of 24 is halved to 12 and split between the two sides of a column, which gives 6.
  // The row's margin of -6 takes back the padding of the first column.
  expect(a.parent!.props.style).toMatchObject({
    marginLeft: -6,
    marginTop: 4,
    alignItems: 'center',
  })
  expect(a.props.style).toMatchObject({ paddingLeft: 6, paddingTop: 4, flexGrow: 2 })
  expect(b.props.style.flexGrow).toBeUndefined()
})

// The number in the label is the last value, with a plus sign only when it is positive. The word
// above it doesn't follow that value alone: 3 and -1 still read as a rise.
it.each<[number[], number[], string]>([
  [[3, -1], [40, 32], '涨幅\n-1%'],
  [[-2, -3], [25, 38], '跌幅\n-3%'],
  [[1, 1, 1, 1, 1, 1, 100], [6, 6, 6, 6, 6, 6, 40], '涨幅\n+100%'],
  [[0, 0, 0], [0, 0, 0], '跌幅\n0%'],
  [[], [], ''],
])('draws %j as bars that are %j high', async (barData, heights, label) => {
  await show(UBarChat, { barData })
  // Bars are recognised by their two colours, so bars of height 0 are found and counted too.
  const bars = host.findAll(({ props }) =>
    [0xfff17270, 0xff43a047].includes(props.style.backgroundColor),
  )
  expect(bars.map(({ props }) => props.style.height)).toEqual(heights)
  expect(host.text()).toBe(label)
})

it('shows a neutral picture in place of one that does not load', async () => {
  await show(UImg, { src: '//img.cdn.example.com/a.png', width: 0, height: 40, useBackImg: true })
  // Looked up anew each time, so that the check after the error sees the current element.
  const image = () => host.find({ name: 'Image' })
  expect(image().props).toMatchObject({
    src: 'https://img.cdn.example.com/a.png',
    style: { width: 20, height: 20, resizeMode: 'cover' },
  })
  await host.fire(image(), 'error')
  expect(image().props.src).toMatch(/^data:/)
})

// The address is a number here. The size must still be applied, and no source may be passed on.
it('a picture keeps its room when its address is no text', async () => {
  await show(UImg, { src: 5, width: 40, height: 40 })
  expect(styleOf({ name: 'Image' })).toMatchObject({ width: 20, height: 20 })
  expect(host.find({ name: 'Image' }).props.src).toBeFalsy()
})
