import type { HostModules } from '.'

/** For scripts that write a call as an address, such as "vrnbridge://yg/getStorage?params=%7B…%7D". */
export const callByAddress = (modules: HostModules) => (address: string) => {
  const [, module, name, params] =
    /^vrnbridge:\/\/(\w+)\/(\w+)(?:\?params=(.+))?$/.exec(address) ?? []
  const method = modules[module]?.async[name]
  if (!method) throw new Error(`The host has no ${address}`)
  return method(params ? JSON.parse(decodeURIComponent(params)) : {})
}
