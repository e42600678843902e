/*
 * Pins down how chart points land in a unit square, with x placed by a given scale and y by its
 * own values.
 */
import { expect, it } from 'vitest'
import { placePoints } from './F2ChartView'

const scales = [{ field: 'x', config: { min: 1, max: 5 } }]
const lineOf = (...levels: number[]) =>
  placePoints({ scales, data: levels.map((y, place) => ({ x: place + 1, y })) }).join(' ')

it('draws x by its scale and fits y to the values; a flat line lies in the middle', () => {
  expect(lineOf(3000, 3010, 3005)).toBe('0,1 0.25,0 0.5,0.5')
  expect(lineOf(7, 7)).toBe('0,0.5 0.25,0.5')
})
