// Stands in for `sfc/types`, which the package lacks. Only templates of files have such bindings.
export const BindingTypes = {}
