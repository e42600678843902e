import { safeStringify } from '@/vrn-api/utils/json'
import { parseStatConf } from '@/vrn-api/utils/stat-conf'
import type { ColumnTab } from './header'

/** The report fields of a column with those of its link or tab on top, as JSON text. */
export const mergeStatConf = (own: ColumnTab['dataStatConf'], column: object) =>
  safeStringify(parseStatConf(own, column, {}))
