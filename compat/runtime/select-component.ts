import type { ComponentPublicInstance, VNode } from 'vue'
import type { DravoNode } from '@/renderer'

/** The components that a piece of a component's view consists of. */
function childrenOf({ component, children }: VNode): ComponentPublicInstance[] {
  if (component) return [component.proxy!]
  return Array.isArray(children) ? (children as VNode[]).flatMap(childrenOf) : []
}

/** "#id" or ".class" of a component's topmost element. */
function matches({ $el }: ComponentPublicInstance, selector: string) {
  const node = $el as DravoNode | null
  if (!node?.isElement()) return false
  const name = selector.slice(1)
  return selector[0] === '#' ? node.id === name : selector[0] === '.' && node.classList.has(name)
}

/** A component and those below it that match, in the order of the template. */
export function findComponents(
  component: ComponentPublicInstance,
  selector: string,
): ComponentPublicInstance[] {
  const below = childrenOf(component.$.subTree)
  return [
    ...(matches(component, selector) ? [component] : []),
    ...below.flatMap((child) => findComponents(child, selector)),
  ]
}
