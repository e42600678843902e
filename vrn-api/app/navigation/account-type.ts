/*
 * Checks the user's account type, taking it from the start parameters and asking the host only
 * when they hold none.
 */
import { getInitParams } from '../../common/environment'
import { parseJSON } from '../../utils/json'
import { DravoBridge } from '../dravo-bridge'
import { wardel } from '../wardel'

async function askAccountType(): Promise<unknown> {
  const { data } = await DravoBridge.invokeWithPromise('yg', 'getUserInfo', {})
  const accountType = parseJSON(data)?.account_type
  wardel.reportEvent({ name: 'userInfo', ext1: JSON.stringify({ account_type: accountType }) })
  return accountType
}

/** False for accounts of type 2. */
export async function checkAccountType(): Promise<boolean> {
  const known = getInitParams().vrn_user_info?.account_type
  // String() makes 2 and '2' fail alike. A type that the host doesn't give becomes 'undefined' and
  // passes.
  return String(known ?? (await askAccountType())) !== '2'
}
