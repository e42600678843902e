/** What a pull header says, one after the other. */
export const SLOGANS = [
  '慢慢变富',
  '聚沙成塔',
  '长期持有',
  '从容定投',
  '均衡智富',
  '招财进宝',
  '朝气蓬勃',
  '步履不停',
]
