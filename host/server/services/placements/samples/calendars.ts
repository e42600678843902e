/*
 * Supplies plans whose component 936 carries a profit bill, and one plan for component 1108 that
 * carries nothing but its id. The bill is made from the clock at the moment contents is called,
 * not when the module loads.
 */
import { acrossHoliday, firstDays, PROFIT_BILL_KEY } from '../../profit-bill'
import type { Sample } from '../sample'
import { NEW_USERS_FEED } from './home'

/**
 * Takes the function that makes the bill rather than a bill, so firstDays and acrossHoliday run
 * anew with the current time on each call.
 */
const calendar =
  (billAt: (now: number) => object): Sample['contents'] =>
  ({ now }) => [
    {
      componentId: 936,
      base: { column_title: '收益日历' },
      third: { [PROFIT_BILL_KEY]: billAt(now()) },
    },
  ]

export const CALENDARS: Sample[] = [
  {
    name: 'calendar-first-days',
    planId: 93601,
    contents: calendar(firstDays),
    places: [{ ...NEW_USERS_FEED, rank: 15 }],
  },
  { name: 'calendar-merged', planId: 93602, contents: calendar(acrossHoliday) },
  {
    name: 'calendar-simple',
    planId: 110801,
    contents: [{ componentId: 1108 }],
    places: [{ ...NEW_USERS_FEED, rank: 90 }],
    lastText: '昨日收益',
  },
]
