/*
 * Pins the texts that class values and style records turn into.
 */
import { expect, it } from 'vitest'
import { joinClassNames, styleObjectToText } from './classes'

it('joins texts, lists and records to classes', () => {
  // The number 7 drops out, since only texts count by themselves.
  expect(joinClassNames('a', ['b', ['c', '']], { d: true, e: 0 }, null, 7, [])).toBe('a b c d')
})

it('writes a style as declarations', () => {
  expect(styleObjectToText({ fontSize: '12px', color: 'red' })).toBe('font-size: 12px;color: red;')
})
