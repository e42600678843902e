/** A synchronous host function; one that does nothing where the host has none. */
export const getTurboFunction = (name: string): ((...args: unknown[]) => any) =>
  globalThis.getTurboModule?.('yg')?.[name] ?? (() => {})
