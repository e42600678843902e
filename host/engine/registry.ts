import type { Circumstances } from '../circumstances'
import type { DeviceState } from '../protocol'

type SuperProps = Record<string, any>

/** An app starts once it has registered and the host wants it to, whichever comes last. */
export function createRegistry(device: DeviceState, circumstances: () => Circumstances) {
  let given: SuperProps = {}
  let startApp: ((superProps: SuperProps) => void) | undefined
  let isDue = false
  let rootViewId = 0

  const superProps = (): SuperProps => ({ ...startProps(device, circumstances()), ...given })

  function startIfDue() {
    if (!isDue || !startApp) return
    isDue = false
    startApp(superProps())
  }

  return {
    regist(start: (superProps: SuperProps) => void) {
      startApp = start
      // The script that registers runs to its end first.
      queueMicrotask(startIfDue)
    },
    /** Every start gets a root view of its own; no view of a script has a multiple of 10 as its id. */
    start(props: SuperProps) {
      rootViewId += 10
      given = { __instanceId__: rootViewId, ...props }
      isDue = true
      startIfDue()
    },
    systemInfo: (): Record<string, unknown> => superProps().systemInfo,
  }
}

/** What the host app tells every page. */
const startProps = (
  { platform, night }: DeviceState,
  { hostVersion, isFromTab, startParams }: Circumstances,
) => ({
  nightMode: night ? 1 : false,
  systemInfo: {
    version: hostVersion,
    channel: 'sample',
    brand: platform === 'ios' ? 'Apple' : 'Sample',
    model: platform === 'ios' ? 'iPhone 15' : 'Sample Phone',
    system: platform === 'ios' ? 'iOS 17.0' : 'Android 14',
  },
  ...(isFromTab && { isFromTab }),
  ...startParams,
})
