/*
 * Expects the surname before the title for the gender, or the title alone without a name.
 */
import { expect, it } from 'vitest'
import { getSurnameTitle } from './names'

it.each([
  ['欧阳*', 2, '欧阳女士'],
  ['张*三', 1, '张先生'],
  ['王*', '2', '王先生'],
  [undefined, 2, '女士'],
])('addresses %j, gender %j, as %j', (name, gender, expected) => {
  expect(getSurnameTitle(name, gender)).toBe(expected)
})
