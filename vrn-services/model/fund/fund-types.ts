/**
 * Finds the name that lists use for a product's `ui_type`. The codes grouped by name are turned
 * round once, on import, into a table by code, which the lookup reads.
 */
interface FundType {
  Ftype: number
  Flist_type_name: string
  Ftype_name?: string
}

/** What lists call a kind of fund, and the codes that it stands for. */
const CODES = {
  债券型: [1, 49, 51],
  另类型: [2],
  混合型: [3],
  指数型: [4, 47],
  境外型: [5, 6, 7, 9, 10, 39, 40, 41, 42, 50],
  结构化: [11, 29],
  货币型: [13],
  定期: [14, 19, 22, 26, 27, 34, 48],
  保险: [15, 16, 17, 18, 21, 31, 32, 38, 46],
  券商: [20, 23],
  收益凭证: [24],
  信托: [25, 36],
  股票型: [28],
  银行类: [30],
  FOF: [35],
  私募债券: [44, 45],
  封闭型: [52],
  结构型: [53],
  REITs基础设施型: [54],
}

const QDII = 50

/** By a product's `ui_type`. */
const fundTypeTable: Record<string, FundType | undefined> = Object.fromEntries(
  Object.entries(CODES).flatMap(([Flist_type_name, codes]) =>
    codes.map((Ftype) => [
      Ftype,
      { Ftype, Flist_type_name, ...(Ftype === QDII && { Ftype_name: 'QDII' }) },
    ]),
  ),
)

/**
 * Number and text find the same entry, as 50 and '50' both give 境外型. An unlisted code such as 8,
 * or null, gives the empty text.
 */
export const getFundTypeName = ({ ui_type }: { ui_type?: string | number | null }) =>
  fundTypeTable[String(ui_type)]?.Flist_type_name ?? ''
