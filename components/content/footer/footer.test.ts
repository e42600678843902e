/*
 * Checks which entry link the insurance footer shows for the inputs `showType` and `userType`,
 * what a tap on it reports and where it leads. Each case renders the footer alone, reads its
 * texts, then taps the entry by its text. The last check changes an input after rendering, so
 * wording fixed at setup would fail.
 */
import { afterEach, expect, it } from 'vitest'
import { host } from '@/host/test/ios'
import { changeFeed, opened, pass, reported, showAlone, shown } from '@/tools/checks/fixtures/feed'
import AboutVrn from './about-vrn.vue'

const NEW = { text: '查看资金安全保障', source: 'oti80p008w00103', v1: '1' }
const OLD = { text: 'Kelmora官方理财平台·资金安全有保障', source: 'orh14p008w00103', v1: '2' }

// The same link isn't followed twice in a moment.
afterEach(() => pass(2000))

it.each([
  [{ showType: 'old_user' }, 0, OLD],
  [{ showType: 'old_user', userType: '1' }, 0, NEW],
  [{ showType: 'new_user', userType: '2' }, 3, NEW],
])('with %j has %i statements and its own entry', async (inputs, statements, entry) => {
  await showAlone(AboutVrn, inputs)
  // Each statement renders as two texts, so three of them put the entry at index 6.
  expect(shown().slice(2 * statements)).toEqual([entry.text])
  await host.tap(host.find(entry.text))
  expect(reported('click', 'p-insurance-account.entry')).toMatchObject([{ v1: entry.v1 }])
  expect(opened()).toEqual([
    expect.stringContaining(`/pages/insurance/account/index?stat_data=${entry.source}`),
  ])
})

it('changes its wording when the page learns that the user is new', async () => {
  await showAlone(AboutVrn, { showType: 'old_user' })
  await changeFeed({ showType: 'new_user' })
  expect([shown()[0], shown().at(-1)]).toEqual(['Kelmora官方', NEW.text])
})
