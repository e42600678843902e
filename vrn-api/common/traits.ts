// In what servers and host can tell page bundles apart, where the library does the work.

/** Left out means: as most bundles do. */
export interface Traits {}

/** Those of the running bundle. Read them when they are needed, not while modules are evaluated. */
export const traits: Traits = {}

export const setTraits = (own: Traits = {}) => void Object.assign(traits, own)
