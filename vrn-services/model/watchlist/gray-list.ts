import { request, type RequestOptions } from '@/vrn-api/app/request'
import { sessionStorageAlias } from '@/vrn-api/common/session-storage'
import { isPlainObject, toRecords } from '@/vrn-api/utils/records'
import { GRAY_FILE, type GrayFile } from '../../request/favourites'
import type { ChosenRow } from './rows'

const STORAGE_KEY = 'my_chosen_fund_gray_utf8'

/** Once in the life of a bundle. Rejects without an answer. */
export async function fetchBlackList(options?: RequestOptions): Promise<GrayFile> {
  const kept = sessionStorageAlias.getItem(STORAGE_KEY)
  if (kept) return kept
  const file = await request(GRAY_FILE, {}, options)
  // A network's sign-in page costs nobody their list, and the next load asks again.
  if (!isPlainObject(file)) return {}
  sessionStorageAlias.setItem(STORAGE_KEY, file)
  return file
}

/** The listed products go behind the others; both groups keep their order. */
export function sortListByBlackList<Row extends ChosenRow>(rows: Row[], file?: GrayFile): Row[] {
  const listed = toRecords(file?.my_chosen_fund_gray)
  const isListed = (row: Row) =>
    listed.some(({ fundcode, spid }) => fundcode === row.fundCode && spid === row.spid)
  return [
    ...rows.filter((row) => !isListed(row)),
    ...rows.filter(isListed).map((row) => ({ ...row, isBlackz: true })),
  ]
}
