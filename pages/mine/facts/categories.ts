const links = (key: string, tabIndex: number) => ({
  link: `/h5/v6/pages/hold/list/${key}/index?param_id=asset_${key}_${key}`,
  /** Introduces the category to those who hold nothing in it. */
  emptyLink: `/h5/v6/pages/person/three-pennies/intro/index?tabIndex=${tabIndex}`,
})

/** From left to right. `type` is the servers' number, `record` the place in the asset store. */
export const ASSET_CATEGORY_LIST = [
  {
    key: 'current',
    type: 2,
    record: 'assetCurrentInfo',
    title: '活期资产',
    emptyDesc: '短期灵活',
    color: '#FFA800',
    ...links('current', 1),
  },
  {
    key: 'steady',
    type: 3,
    record: 'assetSteadyInfo',
    title: '稳健资产',
    emptyDesc: '求稳增值',
    color: '#0E95EB',
    ...links('steady', 2),
  },
  {
    key: 'advanced',
    type: 4,
    record: 'assetAdvancedInfo',
    title: '进阶资产',
    emptyDesc: '追求收益',
    color: '#FA6525',
    ...links('advanced', 3),
  },
] as const

/** In yuan: from each of these on, a category's amount is set smaller. */
export const AMOUNT_FONT_THRESHOLDS = { COMMON: 999999.99, LARGE: 9999999.99 }
