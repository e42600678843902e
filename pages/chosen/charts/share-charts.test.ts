/*
 * Checks the two share charts through the parameters they return, without drawing anything. Index
 * points and fund minutes go in; slots, colours, key points and the scale come out.
 */
import '@/host/test/ios'
import { describe, expect, test } from 'vitest'
import { fundShareChart, indexShareChart } from './share-charts'

const [RED, GREEN, GREY] = ['#ED5454', '#43A047', '#8C8C8C']

const repeat = <T>(count: number, value: T) => Array<T>(count).fill(value)

describe('the curve of an index', () => {
  test('spans the whole day, and only its own levels', () => {
    const { categories, colors, series, xAxis, yAxis } = indexShareChart(
      [3000.12345, 2990],
      'f-red',
    )
    // Slots with a point are numbered, the ones still to come are texts, and together they make
    // 40. The values are filled up with 38 nulls to match.
    expect(categories.slice(0, 4)).toEqual([1, 2, '3', '4'])
    expect([categories.at(-1), xAxis.itemCount]).toEqual(['40', 40])
    expect(series.map(({ type }) => type)).toEqual(['area', 'line'])
    expect(series[1].data).toEqual([3000.1235, 2990, ...repeat(38, null)])
    expect(yAxis.data).toMatchObject([{ min: 2990, max: 3000.1235 }])
    expect(colors).toEqual([RED])
  })

  // No points means no rest at all, and with 42 the count from 43 to 40 has a negative length,
  // which gives an empty list.
  test.each([0, 40, 42])('adds no slot to %i points', (count) => {
    const { categories, colors } = indexShareChart(repeat(count, 1))
    expect([categories.length, colors]).toEqual([count, [GREY]])
  })
})

describe('the curve of a fund', () => {
  const point = (minute: string, estimate_rate: string | undefined = '0.01') => ({
    estimate_date: '20261225',
    estimate_time: `20261225${minute}`,
    estimate_rate,
  })

  // An unfinished day counts on from one below its number of points up to 242: 100 points add the
  // labels 99 to 242, which are 144, and make 244 slots. From 240 points on nothing is added.
  test.each([
    { count: 100, last: '1130', slots: 244, marked: ['1130'] },
    { count: 239, last: '1459', slots: 244, marked: [] },
    { count: 240, last: '1500', slots: 240, marked: [] },
  ])('of $count points up to $last has $slots slots', ({ count, last, slots, marked }) => {
    const { categories, keyPoints } = fundShareChart([
      ...repeat(count - 1, point('0931')),
      point(last),
    ])
    expect(categories).toHaveLength(slots)
    expect(categories[count - 1]).toBe(last)
    expect(keyPoints.map(({ xAioxs }) => xAioxs)).toEqual(marked)
  })

  // Zeros and empty rates are skipped in the search for the last change, so the first row is green
  // by its -0.2.
  test.each([
    { rates: ['0.005', '-0.002', '0'], colour: GREEN, min: -0.2, max: 0.5 },
    { rates: ['0.0123', '0.007', ''], colour: RED, min: 0, max: 1.23 },
    { rates: ['0', '0'], colour: GREY, min: 0, max: 0 },
    { rates: [], colour: GREY, min: 0, max: 0 },
  ])('of $rates has the colour of its last change, and 0 in its scale', (expected) => {
    const { colors, yAxis } = fundShareChart(expected.rates.map((rate) => point('0931', rate)))
    expect(colors).toEqual([expected.colour])
    expect(yAxis.data).toMatchObject([{ min: expected.min, max: expected.max }])
  })
})
