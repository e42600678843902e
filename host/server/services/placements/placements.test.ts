// How the table becomes answers. That pages can read them: pages/preLook/pre-look.test.ts.
import { expect, it } from 'vitest'
import { createOccasion, type User } from '../../../circumstances'
import { createPlacements } from '.'
import type { Sample } from './sample'
import { SAMPLES } from './samples'

const feed = { page: '7', position: '71' }
const card = [{ componentId: 223 }]

/**
 * The expected ids follow from this table: plan 2 has one content, hence "2-1". Its rank of -1
 * puts it before plan 1, although it is listed later.
 */
const samples: Sample[] = [
  { name: 'card', planId: 1, contents: card, places: [feed] },
  { name: 'top', planId: 2, contents: card, places: [{ ...feed, rank: -1 }] },
  { name: 'draft', planId: 3, contents: card, places: [feed], isDraft: true },
  {
    name: 'welcome',
    planId: 4,
    // Empty for other users, so "4-1" may turn up only when a new user asks.
    contents: ({ circumstances }) => (circumstances.user === 'new' ? card : []),
    places: [feed],
  },
  {
    name: 'dot',
    planId: 5,
    contents: [{ componentId: 601 }],
    places: [{ ...feed, position: '72' }],
  },
]

/**
 * Creates the services anew each time, so a dot written off in one test doesn't affect the next.
 */
function start() {
  const services = Object.entries(createPlacements(samples))
  function call(ending: string, params: object, user: User = 'existing'): any {
    // Matching the end keeps the plain query apart from its "_bydpid" form. An ending that no path
    // has makes the destructuring throw, which fails the test.
    const [url, service] = services.find(([path]) => path.endsWith(ending))!
    return service(params, { url, method: 'POST', headers: {}, body: '' }, createOccasion({ user }))
  }
  /** The item ids of each position. */
  const ask = (ending: string, params: object = {}, user?: User) =>
    call(ending, { dp_page: '7', ...params }, user).position_list.map(({ content_list }: any) =>
      content_list.map(({ content_id }: any) => content_id).join(' '),
    )
  return { ask, call }
}

const UNIFIED = 'unified_query_dp_message'

// Each expected text is one position, with its item ids in the order served. A page without
// placements gives no positions at all.
it.each([
  ['a page', UNIFIED, {}, 'existing', ['2-1 1-1', '5-1']],
  ['a position, by who asks', UNIFIED, { dp_positions: ['71'] }, 'new', ['2-1 1-1 4-1']],
  ['another page', UNIFIED, { dp_page: '8' }, 'existing', []],
  ['a draft by its plan', `${UNIFIED}_bydpid`, { dpid: 3 }, 'existing', ['3-1']],
  ['the hot file', 'space_H_V3_7_8.json', {}, 'existing', ['2-1 1-1', '5-1']],
  ['the cold file', 'space_L_V3_7_8.json', {}, 'existing', ['2-1', '5-1']],
] as const)('answers %s', (_, ending, params, user, expected) => {
  expect(start().ask(ending, params, user)).toEqual(expected)
})

it('writes a red dot off for the user who clicked it, and nothing else', () => {
  const { ask, call } = start()
  const submit = (dp_id: number, action: number) =>
    call('check_value', { report_items: [{ dp_id, action }] })
  // Each of these two meets only half of the condition: plan 1 isn't a red dot, and 7 isn't an
  // action that writes one off.
  submit(1, 2)
  submit(5, 7)
  expect(ask(UNIFIED)).toEqual(['2-1 1-1', '5-1'])
  submit(5, 2)
  // The position disappears with its only item instead of staying as an empty one.
  expect(ask(UNIFIED)).toEqual(['2-1 1-1'])
  expect(ask(UNIFIED, {}, 'second')).toEqual(['2-1 1-1', '5-1'])
})

it.each(['name', 'planId'] as const)('has no two samples of one %s', (field) => {
  const values = SAMPLES.map((sample) => sample[field])
  // The set drops repeats, so a duplicate makes the right side shorter and the comparison fails.
  expect(values).toEqual([...new Set(values)])
})
