// What the sample market trades. Every service that quotes reads these two lists.

export interface Listing {
  code: string
  name: string
  market: 'sh' | 'sz' | 'hk' | 'us'
  /** The points around which it moves. */
  level: number
}

const list = (rows: [string, string, Listing['market'], number][]): Listing[] =>
  rows.map(([code, name, market, level]) => ({ code, name, market, level }))

/** The first four are the benchmarks. */
export const INDICES = list([
  ['000701', '华岳综指', 'sh', 3386],
  ['399702', '南湾成指', 'sz', 10912],
  ['399703', '新创板指', 'sz', 2248],
  ['HXI', '港湾指数', 'hk', 21460],
  ['000705', '华岳300', 'sh', 4012],
  ['000706', '华岳500', 'sh', 5934],
  ['000707', '红利优选', 'sh', 5521],
  ['000708', '科创领航50', 'sh', 1036],
  ['399709', '消费龙头', 'sz', 14280],
  ['399710', '医药创新', 'sz', 7655],
  ['399711', '绿色能源', 'sz', 2873],
  ['HXTECH', '港湾科技', 'hk', 4725],
  ['WST100', '西岸科技100', 'us', 19840],
  ['WST500', '西岸500', 'us', 5712],
])

export const SECTORS = list([
  ['801080', '电子', 'sz', 4630],
  ['801120', '食品饮料', 'sz', 17215],
  ['801150', '医药生物', 'sz', 7482],
  ['801730', '电力设备', 'sz', 7096],
  ['801750', '计算机', 'sz', 4371],
  ['801780', '银行', 'sz', 3958],
  ['801880', '汽车', 'sz', 6544],
  ['801050', '有色金属', 'sz', 4827],
])

export const findListing = (code: string) =>
  [...INDICES, ...SECTORS].find((listing) => listing.code === code)
