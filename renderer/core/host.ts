// The host's global object. Without a host (a build step, a test of pure code) an empty one of the
// same shape stands in, so that the renderer still loads.
const nowhere: Pick<DravoHost, 'device' | 'bridge' | 'register' | 'document' | 'asyncStorage'> = {
  device: {
    platform: { OS: '' },
    window: { width: 0, height: 0 },
    screen: { width: 0, height: 0, scale: 1, statusBarHeight: 0 },
  },
  bridge: {
    callNative() {},
    callNativeWithPromise: () => Promise.resolve(),
    callNativeWithCallbackId: () => 0,
  },
  register: { regist() {} },
  document: { callUIFunction() {} },
  asyncStorage: {
    getItem: () => Promise.resolve(null),
    setItem: () => Promise.resolve(),
    removeItem: () => Promise.resolve(),
  },
}

export const host = { ...nowhere, ...(globalThis as { Dravo?: DravoHost }).Dravo }
