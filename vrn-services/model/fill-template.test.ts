/*
 * Fills each template twice from the same values and labels: first as for an ordinary person, then
 * with `isExpDps` stored as '1', when a missing value leaves a gap instead of emptying the whole
 * text.
 */
import { afterEach, expect, it } from 'vitest'
import '@/host/test/ios'
import { sessionStorageAlias } from '@/vrn-api/common/session-storage'
import { INIT_PARAMS_KEY } from '@/vrn-api/constants/storage-keys'
import { fillContentTemplate } from './fill-template'

afterEach(() => sessionStorageAlias.removeItem(INIT_PARAMS_KEY))

/**
 * `odd` looks like a replacement pattern and holds another placeholder. It must come out as typed,
 * as filled values are not scanned again.
 */
const VALUES = { amount: 12, zero: 0, empty: '', none: null, odd: '$& $amount$', tag_tag_x: 'v' }
const LABELS = { rate: [{ labelValue: '2%' }, { labelValue: '3%' }], bare: [] }

it.each([
  ['a $amount$ b $amount$', 'a 12 b 12', 'a 12 b 12'],
  ['$zero$, $tag_rate$, $my_tag_rate$, $tag_tag_x$', '0, 2%, 2%, v', '0, 2%, 2%, v'],
  ['$odd$ costs 5$ or 6$', '$& $amount$ costs 5$ or 6$', '$& $amount$ costs 5$ or 6$'],
  ['a $empty$.', '', 'a .'],
  ['a $none$$unknown$.', '', 'a .'],
  ['a $tag_bare$$tag_amount$.', '', 'a .'],
  ['a $constructor$.', '', 'a .'],
  [undefined, '', ''],
])('fills %j as %j, and for an operator as %j', (template, filled, previewed) => {
  expect(fillContentTemplate(template, VALUES, LABELS)).toBe(filled)
  sessionStorageAlias.setItem(INIT_PARAMS_KEY, { isExpDps: '1' })
  expect(fillContentTemplate(template, VALUES, LABELS)).toBe(previewed)
})
