interface RiskLevelEntry {
  name: string
  /** Order of the levels, lowest first. */
  level: number
  resultClass: string
}

/** By the product's risk code. Codes and levels don't run alike. */
export const RiskLevel: Record<string | number, RiskLevelEntry | undefined> = {
  '-1': { name: '不限', level: 0, resultClass: 'dan-s' },
  1: { name: '低', level: 1, resultClass: 'dan-s' },
  4: { name: '中低', level: 2, resultClass: 'dan-s' },
  2: { name: '中', level: 3, resultClass: 'dan-m' },
  5: { name: '中高', level: 4, resultClass: 'dan-m' },
  3: { name: '高', level: 5, resultClass: 'dan-l' },
  6: { name: '低', level: 1, resultClass: 'dan-s' },
  7: { name: '未披露', level: 1, resultClass: 'dan-s' },
}
