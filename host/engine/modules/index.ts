/*
 * Builds the host modules that a script can call, each from one part or several. `createModules`
 * hands the parts one shared `HostContext`, and `join` merges what they return into a table of
 * async and a table of sync methods. The parts are called anew for each set of modules, so state
 * such as the clipboard's text is not shared between engines.
 */
import { backKey } from './back-key'
import { callByAddress } from './addresses'
import { clipboard } from './clipboard'
import { connectivity } from './connectivity'
import { cookies } from './cookies'
import { remoteDebugger } from './debugger'
import { deviceLog } from './device-log'
import { images } from './images'
import type { HostContext, HostModule, HostModulePart } from './module'
import { sockets } from './sockets'
import { wardel } from './wardel'
import { account } from './yg/account'
import { installation } from './yg/installation'
import { login } from './yg/login'
import { monitoring } from './yg/monitoring'
import { popupWindow } from './yg/popup-window'
import { security } from './yg/security'
import { sharing } from './yg/sharing'
import { storage } from './yg/storage'
import { surroundings } from './yg/surroundings'
import { systemInfo } from './yg/system-info'

/** The host modules by the name that scripts call them by, each made of one or more files. */
const PARTS: Record<string, HostModulePart[]> = {
  ClipboardModule: [clipboard],
  ConsoleModule: [deviceLog],
  DeviceEventModule: [backKey],
  ImageLoaderModule: [images],
  NetInfo: [connectivity],
  TestModule: [remoteDebugger],
  Wardel: [wardel],
  network: [cookies],
  websocket: [sockets],
  yg: [
    account,
    installation,
    login,
    monitoring,
    popupWindow,
    security,
    sharing,
    storage,
    surroundings,
    systemInfo,
  ],
}

export type HostModules = Record<string, HostModule>

export function createModules(host: HostContext): HostModules {
  const modules = Object.fromEntries(
    Object.entries(PARTS).map(([name, parts]) => [name, join(host, parts)]),
  )
  // Added last, since it looks up its targets in the finished modules. An address without
  // parameters runs its method with `{}`.
  modules.yg.async.callNative = callByAddress(modules)
  return modules
}

function join(host: HostContext, parts: HostModulePart[]): HostModule {
  const module: HostModule = { async: {}, sync: {} }
  for (const part of parts) {
    const { async, sync } = part(host)
    // A part may leave out either table, which `Object.assign` skips; of two methods with one
    // name, the later part's stays.
    Object.assign(module.async, async)
    Object.assign(module.sync, sync)
  }
  return module
}
