/*
 * Shows the marquee alone in the test host, lets time pass in steps and checks which index it
 * hands to `callAfterEachAnimation` after a roll. `showMarquee` has to come first: it gives the
 * frame a place and attaches it to the window, then returns a reader for the indices heard so far.
 */
import { expect, test, vi } from 'vitest'
import { h, ref } from 'vue'
import { host } from '@/host/test/ios'
import { changeFeed, pass, showAlone } from '@/tools/checks/fixtures/feed'
import VerticalMarquee from './vertical-marquee.vue'

const marquee = ref<{ start(): void }>()
const Page = (inputs: any) =>
  h(VerticalMarquee, { ...inputs, ref: marquee }, { item: ({ data }: any) => h('p', data) })

async function showMarquee(inputs: object = {}, place = { x: 20, y: 100 }) {
  const heard = vi.fn()
  const usual = { height: 20, data: ['a', 'b', 'c'], stayDuration: 1000 }
  await showAlone(Page, { ...usual, callAfterEachAnimation: heard, ...inputs })
  // From the text up to the frame, whose place decides whether it rolls.
  const frame = host.find('a').parent!.parent!.parent!
  await host.layout(frame, { ...place, width: 100, height: 20 })
  await host.fire(frame, 'attachedtowindow')
  return () => heard.mock.calls.flat()
}

async function passRolls(count: number) {
  // Two steps of 500 for each stay of 1000, and one over: four rolls take nine steps.
  for (let step = 0; step < 2 * count + 1; step++) await pass(500)
}

// Items are 20 high, so at -60 the copy of "a" is in view and reported as 0. The next roll can
// start from 0 without a visible jump.
test('rolls on to a copy of the first item, and from there as from the start', async () => {
  const heard = await showMarquee()
  await passRolls(4)
  expect(host.text()).toBe('a\nb\nc\na')
  expect(heard()).toEqual([1, 2, 0, 1])
  const called = (action: string) => host.calls.filter(([name]) => name === `animation.${action}`)
  const ways = called('create').map(([, { options }]) => `${options.startValue} ${options.toValue}`)
  expect(ways).toEqual(['0 -20', '-20 -40', '-40 -60', '0 -20'])
  expect(called('start')).toHaveLength(4)
})

test('plays a further action with the roll', async () => {
  const opacity = { startValue: 1, toValue: 0.3, duration: 400 }
  await showMarquee({ extraAction: { opacity } })
  await passRolls(1)
  expect(host.find('a').parent!.parent!.props.style).toMatchObject({
    opacity: { animationId: expect.anything() },
    transform: [{ translateY: { animationId: expect.anything() } }],
  })
})

// An `undefined` place falls back to the usual one, where the marquee would roll; the other two
// places alone are what stops it.
test.each([
  ['with one item', { data: ['a'] }, undefined, []],
  ['at the left edge', {}, { x: 0, y: 100 }, []],
  ['above the screen', {}, { x: 20, y: -5 }, []],
  ['when it is to roll once', { isOnce: true }, undefined, [1]],
])('stands still %s', async (_, inputs, place, rolls) => {
  const heard = await showMarquee(inputs, place)
  await passRolls(3)
  expect(heard()).toEqual(rolls)
})

test('waits to be started by hand, and ends with its page', async () => {
  const heard = await showMarquee({ isStartByHand: true })
  await passRolls(2)
  marquee.value!.start()
  await passRolls(1)
  // Takes the marquee off the page, after which the list must not grow.
  await changeFeed(undefined)
  await passRolls(2)
  expect(heard()).toEqual([1])
})

// One item causes no call. `heard` isn't cleared between the changes, so the list covers both the
// three items and the two.
test('begins again with another number of items', async () => {
  const heard = await showMarquee({ data: ['a'] })
  await changeFeed({ data: ['a', 'b', 'c'] })
  await passRolls(2)
  await changeFeed({ data: ['a', 'b'] })
  await passRolls(1)
  expect(heard()).toEqual([1, 2, 0, 1])
})
