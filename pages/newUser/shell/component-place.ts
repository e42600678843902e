import type { ComponentPublicInstance } from 'vue'
import { childrenOf, parentOf } from '@/renderer'

const paths = new WeakMap<ComponentPublicInstance, string>()

/** Its number among the components of the one around it, from 1. */
function numberOf(component: ComponentPublicInstance, parent: ComponentPublicInstance) {
  const siblings = childrenOf(parent)
  // While it is being created, it isn't listed yet.
  return siblings.indexOf(component) + 1 || siblings.length + 1
}

/** The numbers of all around it and its own, but for the app component's. */
function pathOf(component: ComponentPublicInstance): string {
  const parent = parentOf(component)
  if (!parent) return ''
  const known = paths.get(component)
  if (known) return known
  const path = `${pathOf(parent)}.${numberOf(component, parent)}`.replace(/^\./, '')
  paths.set(component, path)
  return path
}

/** Where a component stands, for reports: a page may place several of one name. */
export function describePlace(component: ComponentPublicInstance) {
  const comp_path = pathOf(component)
  return { comp_idx: Number(comp_path.split('.').pop()), comp_path }
}
