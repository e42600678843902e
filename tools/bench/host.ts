const nothing = () => {}

/** Takes everything and does nothing, so that only the script's own work counts. */
class SceneBuilder implements HostSceneBuilder {
  create = nothing
  update = nothing
  delete = nothing
  move = nothing
  addEventListener = nothing
  removeEventListener = nothing
  build = nothing
}

const register: DravoHost['register'] = {
  regist: (_name, start) => start({ __instanceId__: 10 }),
}

Object.assign(globalThis, { Dravo: { SceneBuilder, register } })
