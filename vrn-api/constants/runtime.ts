/** What the library is built for. */
export const RuntimeEnv = {
  WEB: 'WEB',
  PLUFF: 'PLUFF',
  MINIAPP: 'MINIAPP',
  NATIVE: 'NATIVE',
} as const

export const RunMode = { TEST: 'TEST', NORMAL: 'NORMAL' } as const

/** How people came to a mini program. */
export enum LaunchScene {
  SCAN_QR_CODE = 1011,
  SCAN_MP_QR_CODE = 1047,
  FROM_APP_OPEN = 1168,
}
