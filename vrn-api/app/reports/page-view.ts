import { isAndroidVersionIn } from '../../common/host-version'
import { isLogin } from '../../common/login-info'
import { getPageParam } from '../../common/page-param'
import { shouldSkipLogin } from '../../common/pages'
import { sessionStorageAlias } from '../../common/session-storage'
import { SILENT_ANDROIDS } from '../../constants/reports'
import { BASE_DATA_KEY } from '../../constants/storage-keys'
import { secondsBetween } from '../../utils/timing'
import { requireLogin } from '../request/login-gate'
import { withAppFields } from './app-fields'
import { sendPageView } from './beacon'
import { clickQvs } from './clicks'
import { getCommonFields, getScene } from './fields'
import { getVrnFrom } from './origin'
import { clearTgData } from './placement-click'
import { startPageView } from './user-path'

/** Reports that the page is shown. Without a login there is nobody to report, but for visitors. */
export async function sendPgv() {
  if (isAndroidVersionIn(SILENT_ANDROIDS)) return
  try {
    if (!isLogin() && !shouldSkipLogin()) await requireLogin()
  } catch {
    // The login has reported its failure.
    return
  }
  const fidx = startPageView()
  clearTgData()
  const vrnfrom = getVrnFrom()
  // The host keeps it for all pages.
  sessionStorageAlias.setItem(BASE_DATA_KEY, { vrnfrom })

  const xcx_scn = getScene()
  const gzh_id = getPageParam('gzh_id')
  const fields = {
    refer: '',
    ...getCommonFields(),
    fidx,
    fpt: 'app',
    ...(xcx_scn && { xcx_scn }),
    ...(gzh_id && vrnfrom.startsWith('gzh') && { gzh_id, v1: 1 }),
    fpgv: 1,
  }
  await withAppFields((appFields) => sendPageView({ ...fields, ...appFields }))
}

let shownAt = Date.now()

/** From now on the page's stay time counts. */
export function initRenderTime() {
  shownAt = Date.now()
}

export const sendPageStayTime = () =>
  clickQvs('vrn.page.staytime', {
    evt: 'timestay',
    fst: Math.max(0, secondsBetween(shownAt, Date.now())),
  })
