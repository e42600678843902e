/*
 * Checks that nested class values become one text without falsy entries or numbers, and that
 * camelCase style names gain hyphens.
 */
import { expect, it } from 'vitest'
import { joinClassNames, styleObjectToText } from './class-names'

it('joins class names', () => {
  expect(joinClassNames('a', ['b', ['c'], ''], { d: true, e: 0 }, null, 5)).toBe('a b c d')
})

it('writes a style as text', () => {
  expect(styleObjectToText({ fontSize: '12px', color: 'red' })).toBe('font-size: 12px;color: red;')
})
