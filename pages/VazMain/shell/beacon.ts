/*
 * Turns an event's name and fields into a full beacon and sends it. The login comes first and the
 * visit second, because the beacon quotes both; then the fields are merged in layers, a later
 * layer winning, with the app fields on top. The channel is read once per page life, while the
 * beacon counter belongs to the module and no new page life resets it. A failure at any step ends
 * in the console, so callers have nothing to catch.
 */
import { Native } from '@/renderer'
import { withAppFields } from '@/vrn-api/app/reports/app-fields'
import { sendEvent, type Fields } from '@/vrn-api/app/reports/beacon'
import { toFullName } from '@/vrn-api/app/reports/clicks'
import { getTraceIdByTgId } from '@/vrn-api/app/reports/trace-ids'
import { lastStepOf } from '@/vrn-api/app/reports/user-path'
import { requireLogin } from '@/vrn-api/app/request/login-gate'
import { getInitParams } from '@/vrn-api/common/environment'
import { getLoginInfo, isLogin } from '@/vrn-api/common/login-info'
import { UserTypes } from '@/vrn-api/constants/reports'
import { VRN_MINI_PROGRAM } from '@/vrn-api/constants/settings'
import { formatDate, toBeijingTime } from '@/vrn-api/utils/dates'
import { onceALife, PAGE_PATH } from './page'
import { hostAsyncStore } from './storage'
import { getVisit } from './visit'

/**
 * The names are split at whitespace, the line break included, and each starts as an empty text, so
 * the field is there even without a value.
 */
const EMPTY = Object.fromEntries(
  `fsvr_time comp_name comp_idx comp_path comp_fname tg_type qvs_data tg_ch tg_md bg_data page_key
  xcx_scn`
    .split(/\s+/)
    .map((name) => [name, '']),
)

const FIXED = {
  ...EMPTY,
  fpt: 'yg',
  fu_v: '6.0',
  fpgv: 1,
  scn: 1,
  up_type: 'app',
  item_index1: 1,
  item_index2: 1,
  appid: VRN_MINI_PROGRAM.appId,
  fscn: 1,
}

/**
 * Answers with a text in every case: a missing value and one that is no JSON both become '', so
 * the split below can't fail.
 */
const readText = async (key: string) =>
  String((await hostAsyncStore.getItem(key).catch(() => '')) ?? '')

/**
 * 'a|b' gives two parts, and the third falls back to '' in describeUser.
 */
const readChannel = onceALife(async () => (await readText('stat_data')).split('|'))
let nextBeacon = 10001

async function describeUser() {
  if (!isLogin()) await requireLogin()
  const fuser_type = UserTypes[await readText('VRN_USER_TYPE')]
  const [fch_fm = '', fch_i = '', fch_o = ''] = await readChannel()
  return { fuin: getLoginInfo().vruin, ...(fuser_type && { fuser_type }), fch_fm, fch_i, fch_o }
}

/** What a beacon says of its own wins over what its sender has given. */
async function describe(given: Fields): Promise<Fields> {
  // The number is drawn after both waits, so numbers follow the order in which descriptions
  // finish. The first beacon of step 10001 gets '10001.10001'.
  const user = await describeUser()
  const visit = await getVisit()
  return {
    ...given,
    ...FIXED,
    ...user,
    ftime: formatDate(toBeijingTime(), '%Y%MM%dd%hh%mm%ss%cds'),
    fos: Native.Platform,
    fsskey: visit.key,
    fidx: `${lastStepOf(visit).index}.${nextBeacon++}`,
    fpath: `/app/vrn${PAGE_PATH}`,
    tg_id: given.tg_id,
    item_id1: given.item_id1,
    item_id2: given.item_id2,
    // The sender names the placement, the beacon the answer that brought it.
    trace_id: given.trace_id ? getTraceIdByTgId(given.trace_id) : '',
    ffrom: getInitParams().ffrom || 'app_vrn',
  }
}

export interface BeaconOptions {
  /** The server that takes it, in place of the usual one. */
  host?: string
}

/** Reports an event as it is given. */
export async function clickStatOfQvs(
  name: string,
  fields: Fields = {},
  { host }: BeaconOptions = {},
): SafePromise {
  if (!name) return
  try {
    // A beacon that fails after this has used up its number and leaves a gap in the count.
    const event = await describe(fields)
    await withAppFields((appFields) =>
      sendEvent(toFullName(name), { ...event, ...appFields }, host),
    )
  } catch (error) {
    console.error(`${name} was not reported`, error)
  }
}
