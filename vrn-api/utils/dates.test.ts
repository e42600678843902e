/*
 * Exercises reading, writing, subtracting and shifting of dates. Most of that works on local
 * fields, so the expected dates are built with the local `Date` constructor rather than from UTC
 * texts. One mock is registered as the module's error listener and cleared before each test, so
 * that call counts belong to a single test. The Beijing cases switch the time zone of the process,
 * which is put back after each test.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import {
  dateAdd,
  dateDiff,
  formatDate,
  getWeekday,
  reformatDate,
  setDateErrorListener,
  strToDate,
  toBeijingTime,
} from './dates'

const onError = vi.fn()

beforeEach(() => {
  onError.mockClear()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  setDateErrorListener(onError)
})

const { TZ } = process.env
afterEach(() => {
  // Assigning undefined would store the text "undefined", so a zone that wasn't set has to be
  // deleted.
  if (TZ === undefined) delete process.env.TZ
  else process.env.TZ = TZ
})

// Month 13 fits the two digits of the pattern and is written back unchanged, so it isn't reported;
// `Date` rolls it over into January 2026.
it.each([
  ['20250102', '%Y%M%d', new Date(2025, 0, 2)],
  [20250102, '%Y%M%d', new Date(2025, 0, 2)],
  ['20251201093005', '%Y%M%d%h%m%s', new Date(2025, 11, 1, 9, 30, 5)],
  ['2025-1-2 3:04:05', undefined, new Date(2025, 0, 2, 3, 4, 5)],
  ['2025.13.01 (x)', '%Y.%M.%d (x)', new Date(2026, 0, 1)],
  ['', undefined, null],
])('reads %j with %j', (text, format, expected) => {
  expect(strToDate(text, format)).toEqual(expected)
  expect(onError).not.toHaveBeenCalled()
})

it('reports a text that does not fit and gives the "no date"', () => {
  // Nothing is read, so the defaults apply: year 0, which `Date` takes as 1900, month 1 and day 0,
  // the day before 1 January 1900.
  expect(strToDate('2025/01/02', '%Y-%M-%d')).toEqual(new Date(1899, 11, 31))
  expect(onError).toHaveBeenCalledExactlyOnceWith(
    'strToDate结果与传入值不匹配',
    expect.objectContaining({ date: '2025/01/02', inFmt: '%Y-%M-%d' }),
  )
})

it('reports a format that does not begin with the year', () => {
  // The pattern matches, but captures are counted from the year: 09 becomes the year and 30 the
  // month. Hours and minutes stay 0, so "0:0" is written back, which differs from "09:30".
  strToDate('09:30', '%h:%m')
  expect(onError).toHaveBeenCalledOnce()
})

it.each([
  ['%Y%MM%dd%hh%mm%ss%cds', false, '20250102030405006'],
  ['%M-%d %h:%m:%s %c', false, '1-2 3:4:5 6'],
  ['%M-%d %h:%m:%s', true, '01-02 03:04:05'],
  ['%Y/%Y', false, '2025/2025'],
])('writes a date as %j, padded %j', (format, pad, expected) => {
  expect(formatDate(new Date(2025, 0, 2, 3, 4, 5, 6), format, pad)).toBe(expected)
})

it('rewrites date texts', () => {
  const format = '%Y-%M-%d %h:%m:%s'
  expect(reformatDate('2025-01-02 09:30:00', '%M月%d日 %h:%m', true, format)).toBe('01月02日 09:30')
  expect(reformatDate('20250102')).toBe('0102')
  expect(reformatDate('')).toBe('')
})

const lateEvening = new Date(2024, 1, 29, 23, 50)
const earlyMorning = new Date(2024, 2, 1, 0, 10)

// The two moments are 20 minutes apart, yet a day and an hour apart as well, since each side is
// rounded down to the unit before subtracting: hour 24 minus hour 23 is 1.
it.each([
  [earlyMorning, lateEvening, 'd', 1],
  [earlyMorning, lateEvening, 'h', 1],
  [earlyMorning, lateEvening, 'm', 20],
  [earlyMorning, lateEvening, 's', 1200],
  [earlyMorning, lateEvening.getTime(), undefined, 1200000],
  [new Date(2025, 0, 1), new Date(2024, 11, 31), 'M', 1],
  [new Date(2024, 11, 31), new Date(2025, 0, 1), 'Y', -1],
] as const)('%s minus %s in %s is %s', (a, b, unit, expected) => {
  expect(dateDiff(a, b, unit)).toBe(expected)
})

// Three months after 30 November is 30 February 2025, which rolls over to 2 March.
it.each([
  ['q', new Date(2024, 10, 30), 1, new Date(2025, 2, 2)],
  ['n', new Date(2025, 0, 31), 1, new Date(2025, 2, 3)],
  ['y', new Date(2024, 1, 29), 1, new Date(2025, 2, 1)],
  ['w', new Date(2025, 0, 1), -1, new Date(2024, 11, 25)],
  ['d', new Date(2024, 1, 28), 2, new Date(2024, 2, 1)],
  ['h', lateEvening, 1, new Date(2024, 2, 1, 0, 50)],
  ['i', lateEvening, 60000, new Date(2024, 1, 29, 23, 51)],
] as const)('adds to %s: %s times %s', (unit, date, amount, expected) => {
  expect(dateAdd(unit, date, amount)).toEqual(expected)
})

it('reports a missing date and goes on', () => {
  expect(dateDiff(null, new Date())).toBeNaN()
  expect(dateAdd('d', undefined, 1).getTime()).toBeNaN()
  expect(onError.mock.calls).toEqual([
    ['dateDiff need date param', undefined],
    ['dateAdd need date param', undefined],
  ])
})

it.each(['Asia/Shanghai', 'UTC', 'America/New_York', 'Asia/Kolkata', 'America/St_Johns'])(
  'shows the time of Beijing on a device in %s',
  (zone) => {
    // Node applies a changed TZ to the local fields of dates from here on.
    process.env.TZ = zone
    // Some of these put their clocks forward a few hours later.
    const moment = new Date('2025-03-09T04:10:20Z')
    // The date is changed in place and handed back, so the caller's own object moves, too.
    expect(toBeijingTime(moment)).toBe(moment)
    expect(formatDate(moment)).toBe('2025-3-9 12:10:20')
    expect(formatDate(toBeijingTime(new Date('2024-12-31T20:00Z')))).toBe('2025-1-1 4:0:0')
  },
)

it('names weekdays', () => {
  expect(getWeekday(new Date(2025, 0, 5))).toEqual({
    dayNum: 0,
    dayStr: '日',
    weekDayStr: '星期日',
  })
  expect(getWeekday(new Date('2025-01-04T12:00:00Z'), true).dayStr).toBe('六')
})
