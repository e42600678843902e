/** Why people can trust the product. */
export const STATEMENTS = [
  { title: 'Kelmora官方', line: '投资用户众多，管理资产规模领先' },
  { title: '海量基金', line: '近10,000只基金任你选，申购费1折起' },
  { title: '安全保障', line: '严控风险，兑付0延期，资金0被盗' },
]
