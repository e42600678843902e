const ASSET = ['1000000001220093', '1000000001020130']

/** By what reports know the parts of the page: for a new user, and for an existing one. */
const indexStatPositionIds = {
  asset: ASSET,
  assetEye: ASSET,
  search: ['1000000001220010', '1000000001020094'],
  tyj: ['175429240654400', '175429180880700'],
}

export function getIndexStatConf(userType: string, key: keyof typeof indexStatPositionIds) {
  if (!userType) return ''
  const id = indexStatPositionIds[key][Number(userType) - 1] ?? ''
  return `sub_type2=${id}${key === 'search' ? `&type=${userType}` : ''}`
}
