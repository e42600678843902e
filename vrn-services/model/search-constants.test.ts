import { expect, it } from 'vitest'
import { SearchResultModule, SearchResultType, toMarketNumber } from './search-constants'

it('a plate and the intent to find one share a number in the older table only', () => {
  expect(SearchResultType.Plate).toBe(SearchResultType.PlateIntent)
  expect([SearchResultModule[10], SearchResultModule[30]]).toEqual(['PlateIntent', 'Plate'])
  expect(SearchResultModule.Plate).toBe(30)
})

it.each([
  ['hk', 2],
  ['sz', 0],
  ['ptHY', 'ptHY'],
  ['toString', 'toString'],
  ['', ''],
])('the market "%s" is %j', (word, code) => expect(toMarketNumber(word)).toBe(code))
