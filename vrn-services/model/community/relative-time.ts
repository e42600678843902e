import { getServerNow } from '@/vrn-api/common/server-clock'
import { formatDate } from '@/vrn-api/utils/dates'

const HOUR = 60
const DAY = 24 * HOUR

/** How long ago a time in Beijing was; after a week, the time itself. */
export function formatRelativeTime(time: Date) {
  const minutes = Math.floor((getServerNow('time') - time.getTime()) / 60_000)
  if (minutes < 5) return '刚刚'
  if (minutes < HOUR) return `${minutes}分钟前`
  if (minutes < DAY) return `${Math.floor(minutes / HOUR)}小时前`
  if (minutes < 7 * DAY) return `${Math.floor(minutes / DAY)}天前`
  return formatDate(time, '%Y-%M-%d %h:%m', true)
}
