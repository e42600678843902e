import type { DeviceState } from '../protocol'

type SuperProps = Record<string, any>

/** An app starts once it has registered and the host wants it to, whichever comes last. */
export function createRegistry(device: DeviceState) {
  let superProps: SuperProps = startProps(device)
  let startApp: ((superProps: SuperProps) => void) | undefined
  let isDue = false
  let rootViewId = 0

  function startIfDue() {
    if (!isDue || !startApp) return
    isDue = false
    startApp(superProps)
  }

  return {
    regist(start: (superProps: SuperProps) => void) {
      startApp = start
      // The script that registers runs to its end first.
      Promise.resolve().then(startIfDue)
    },
    /** Every start gets a root view of its own; no view of a script has a multiple of 10 as its id. */
    start(given: SuperProps) {
      rootViewId += 10
      superProps = { __instanceId__: rootViewId, ...startProps(device), ...given }
      isDue = true
      startIfDue()
    },
    systemInfo: (): Record<string, unknown> => superProps.systemInfo,
  }
}

/** What the host app tells every page. */
const startProps = ({ platform, night }: DeviceState) => ({
  nightMode: night ? 1 : false,
  systemInfo: {
    version: '3.6.0',
    channel: 'sample',
    brand: platform === 'ios' ? 'Apple' : 'Sample',
    model: platform === 'ios' ? 'iPhone 15' : 'Sample Phone',
    system: platform === 'ios' ? 'iOS 17.0' : 'Android 14',
  },
})
