/** None, ordinary, silver, gold, platinum, diamond and black gold. */
export const MemberLevel = {
  not: 0,
  putong: 1,
  baiyin: 2,
  huangjin: 3,
  bojin: 4,
  zuanshi: 5,
  heijin: 6,
} as const
