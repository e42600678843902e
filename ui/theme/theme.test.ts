/*
 * Starts a small page in the test host and compares the styles that reach the native views by day
 * and by night. `open` mounts the page and returns `look`, which reads the present colours, and
 * `turn`, which sends the host's event. The later tests use the same page for atomic classes: a
 * class text is both the class and the content of a paragraph, so `styleOf` finds the paragraph by
 * it.
 */
import { createPinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { h } from 'vue'
import { host } from '@/host/test/ios'
import { uniStyleTransform } from '@/compat'
import { createApp, EventBus } from '@/renderer'
import { sessionStorageAlias } from '@/vrn-api/common/session-storage'
import { appendClasses, followNightMode } from '.'

beforeEach(host.reset)

// `open` subscribes a new store's handler, which would otherwise still answer the events of the
// next test.
afterEach(() => {
  vi.useRealTimers()
  EventBus.$off('onNightModeChanged')
})

/**
 * `#f7f7f7` turns black through `BACKGROUND`. `#2470EB` has no night there, so its 0xff16438d
 * comes from `GRADIENT_STOP`.
 */
const GRADIENT = 'linear-gradient(0deg, #f7f7f7 50%, #2470EB 50%)'

const styleOf = (wanted: Parameters<typeof host.find>[0]) => host.find(wanted).props.style

/** A page in a host that starts it as `superProps` say. */
async function open(superProps: Record<string, unknown>, texts: string[] = []) {
  const page = {
    render: () =>
      h('div', { class: 'w-bg-white w-pt-10r' }, [
        h('div', { id: 'head', style: { background: GRADIENT } }),
        h('p', { style: 'color: #000; background-color: #123456' }, 'Balance'),
        h('p', { class: 'w-text-black1' }, 'Fund'),
        ...texts.map((classes) => h('p', { class: classes }, classes)),
      ]),
  }
  const app = createApp(page, { styleOptions: { beforeLoadStyle: uniStyleTransform } })
  app.use(createPinia())
  // Needs the Pinia installed just before. A new one for each page also gives a store that has had
  // no event and isn't resting.
  const { updateNightMode } = followNightMode()
  app.$start(() => {
    sessionStorageAlias.setItem('DravoInitParams', superProps)
    // Before mounting, so that the first render has its colours. `theme.isNight` outlives a test,
    // and the 0 sets it back.
    updateNightMode((superProps.nightMode as number) || 0)
    app.mount('#root')
  })
  await host.start(superProps)

  const look = () => ({
    page: styleOf(({ props }) => props.style.paddingTop === 6).backgroundColor,
    head: styleOf(({ props }) => props.style.linearGradient).linearGradient.colorStopList,
    balance: [styleOf('Balance').color, styleOf('Balance').backgroundColor],
    fund: styleOf('Fund').color,
  })
  const turn = (NightMode: unknown) => host.appEvent('onNightModeChanged', { NightMode })
  return { look, turn }
}

const DAY = {
  page: 0xffffffff,
  head: [
    { color: 0xfff7f7f7, ratio: 0.5 },
    { color: 0xff2470eb, ratio: 0.5 },
  ],
  balance: [0xff000000, 0xff123456],
  fund: 0xa6000000,
}
const NIGHT = {
  page: 0xff171717,
  head: [
    { color: 0xff000000, ratio: 0.5 },
    { color: 0xff16438d, ratio: 0.5 },
  ],
  balance: [0xffffffff, 0xff123456],
  fund: 0x66ffffff,
}

it('shows the colours of the night from the first operation on', async () => {
  const { look } = await open({ nightMode: 1 })
  expect(host.flushes).toHaveLength(1)
  expect(look()).toEqual(NIGHT)
})

it('turns to night and back exactly, but not twice within a second', async () => {
  const { look, turn } = await open({ nightMode: false })
  // After the start, which runs on real timers, but before the first switch, whose rest of 1000
  // must be counted by the fake one: 400 is too early, 400 + 600 is enough.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  expect(look()).toEqual(DAY)

  await turn(1)
  expect(look()).toEqual(NIGHT)
  vi.advanceTimersByTime(400)
  await turn(0)
  expect(look()).toEqual(NIGHT)

  vi.advanceTimersByTime(600)
  await turn(0)
  expect(look()).toEqual(DAY)
})

it('ignores a first switch to night unless the host said false at the start', async () => {
  // 0 is day too, but no plain `false`, so the first event is dropped. A dropped event starts no
  // rest, and the second may follow at once.
  const { look, turn } = await open({ nightMode: 0 })
  await turn(1)
  expect(look()).toEqual(DAY)
  await turn(1)
  expect(look()).toEqual(NIGHT)
})

// Eight digits end in the opacity, which the host wants in front: `C4D5EC4D` becomes 0x4dc4d5ec. A
// number after a colour is a percentage: 10 of 100 is 0x1a of 0xff.
it.each<[string, object]>([
  [
    'w-text-40r-bold-num',
    { fontSize: 20, lineHeight: 28, fontWeight: '600', fontFamily: 'ZEDUDIR' },
  ],
  [
    'w-text-[44rpx] w-bg-[#C4D5EC4D]',
    { fontSize: 22, lineHeight: 33, backgroundColor: 0x4dc4d5ec },
  ],
  ['w-mt-44r-minus w--ml-28rpx w-mr-0', { marginTop: -22, marginLeft: -14, marginRight: 0 }],
  ['w-bg-red-10 w-text-163678-40', { backgroundColor: 0x1aed5454, color: 0x66163678 }],
  [
    'w-opacity-6 w-z-index-101 w-rounded-tl-10r',
    { opacity: 0.06, zIndex: 101, borderTopLeftRadius: 5 },
  ],
])('a server may name %s', async (classes, style) => {
  await open({}, [classes])
  expect(styleOf(classes)).toMatchObject(style)
})

it.each<[string, string, object]>([
  ['w-text-28r', 'w-leading-[32rpx]', { lineHeight: 21 }],
  ['w-mt-6r', 'w-m-2r', { marginTop: 3 }],
  ['w-pl-8r', 'w-pl-4r', { paddingLeft: 4 }],
])('%s wins over %s, also when that is named later', async (winner, loser, style) => {
  const both = `${winner} ${loser}`
  // The winner is first named alone, so the loser comes later both on the page and in the class
  // text, and must lose all the same.
  await open({}, [winner, both])
  expect(styleOf(both)).toMatchObject(style)
})

it('puts atomic classes after the base sheet and before the rules that come later', async () => {
  // Importing the theme has already appended the atomic rules, so this one follows them and wins,
  // although its class is named first.
  appendClasses([['late', { marginRight: 1 }]])
  await open({}, ['f-red', 'late w-mr-62r'])
  expect(styleOf('f-red').color).toBe(0xffed5454)
  expect(styleOf('late w-mr-62r').marginRight).toBe(1)
})

it('limits the lines of a text by its class', async () => {
  await open({}, ['w-line-clamp-2'])
  // `clampLines` has moved the limit from the style to this attribute.
  expect(host.find('w-line-clamp-2').props.numberOfLines).toBe(2)
})
