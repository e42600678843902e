/*
 * Mounts the fund card alone, with nothing but the inputs of each case, and reads back its texts,
 * colours and dividers. The last test also follows a tap through to the report and the page that
 * it opens.
 */
import { expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { changeFeed, opened, pass, reported, showAlone, shown } from '@/tools/checks/fixtures/feed'
import { TEXT } from '@/ui/theme/palette'
import CFundCard from './c-fund-card.vue'

it.each([
  ['1.23%', '+1.23%', TEXT.red],
  ['+1.23', '+1.23', TEXT.red],
  ['-0.5', '-0.5', TEXT.white],
  ['0.00', '0.00', TEXT.white],
  ['--', '--', TEXT.white],
])('shows the rate %j as %j', async (rate, text, [colour]) => {
  await showAlone(CFundCard, { rate })
  // Each palette entry is a list, of which the first element is the colour compared here.
  expect(host.find(text).props.style.color).toBe(colour)
})

// Dividers can't be counted from the visible texts alone: the third case shows two texts, since
// level 9 and the empty tag print nothing, but has two dividers.
it.each<[object, string[], number]>([
  [{ desc: 'A year', riskLevel: 1, tagArr: ['a', 'b'] }, ['A year', '低风险', 'a', 'b'], 3],
  [{ riskLevel: 1 }, ['低风险'], 0],
  [{ riskLevel: 9, tagArr: ['a', '', 'b'] }, ['a', 'b'], 2],
])('divides the facts of %j', async (inputs, facts, dividers) => {
  // The empty btnText makes the card fall back to its default button, "买点试试".
  await showAlone(CFundCard, { title: 'Fund', btnText: '', ...inputs })
  expect(shown()).toEqual(['Fund', ...facts, '买点试试'])
  expect(host.findAll(({ props }) => props.style.width === 0.5)).toHaveLength(dividers)
})

it('keeps a tap to itself, and with a link reports and follows it, disabled or not', async () => {
  const onClick = vi.fn()
  const inputs = { stat: 'new.fund', statConf: '{"v1":"a"}', btnStatus: 'disabled', onClick }
  await showAlone(CFundCard, inputs)
  await host.tap(host.find('买点试试'))
  // The first tap came without a link and the second comes with one. The single report and single
  // opening expected below therefore prove that the first did neither.
  await changeFeed({ link: '/pages/a' })
  await host.tap(host.find('买点试试'))
  await pass(1000)
  expect(reported('click', 'new.fund')).toMatchObject([{ v1: 'a' }])
  expect(opened()).toEqual([expect.stringMatching(/\/pages\/a$/)])
  expect(onClick).not.toHaveBeenCalled()
})
