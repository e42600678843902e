// What the page itself never shows.
import { expect, test } from 'vitest'
import { host } from '@/host/test/ios'
import { pass, showAlone } from '@/tools/checks/fixtures/feed'
import CSkeletonHeader from './c-skeleton-header.vue'
import PVipEnter from './p-vip-enter.vue'

const called = (action: string) => host.calls.filter(([name]) => name === `animation.${action}`)
/**
 * The text's parent is the pill itself. Its children come in drawing order: emblem, text, then
 * with `ani` the arrows and the light.
 */
const pill = () => host.find('会员').parent!

test("the animated pill's arrows blink, and a light crosses it twice", async () => {
  await showAlone(PVipEnter, { text: '会员', grade: 5, ani: true })
  await pass(10)
  const [, text, arrows, light] = pill().children
  expect(text.props.style.color).toBe(0xfff9faff)
  // A value that a native animation drives arrives as an object with an id in place of a number.
  const bound = { animationId: expect.anything() }
  expect([...arrows.children, light].map(({ props }) => props.style)).toMatchObject([
    { opacity: bound },
    { opacity: bound, transform: [{ translateX: bound }] },
    { transform: [{ translateX: bound }] },
  ])
  expect(called('create').map(([, { options }]) => options)).toContainEqual(
    expect.objectContaining({ toValue: 100, delay: 600, duration: 800, repeatCount: 2 }),
  )
  // One start for each bound value above: two opacities and two shifts.
  expect(called('start')).toHaveLength(4)
})

test('the pill of an unknown grade has only the plain emblem and its text', async () => {
  await showAlone(PVipEnter, { text: '会员', grade: 7 })
  // Grade 7 has no look, so neither arrows nor a light nor a gradient may be there.
  expect(pill().children).toHaveLength(2)
  expect(pill().props.style.linearGradient).toBeUndefined()
})

test("the header's skeleton is one gray bar as high as the greeting", async () => {
  await showAlone(CSkeletonHeader, {})
  // The colour is ARGB: black at an opacity of 8 in 255.
  expect(
    host.find(({ props }) => props.style.backgroundColor === 0x08000000).props.style.height,
  ).toBe(30)
})
