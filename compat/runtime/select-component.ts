import type { ComponentPublicInstance, VNode } from 'vue'
import type { DravoNode } from '@/renderer'

/** The components that a piece of a component's view consists of. */
function childrenOf({ component, children }: VNode): ComponentPublicInstance[] {
  if (component) return component.proxy ? [component.proxy] : childrenOf(component.subTree)
  return Array.isArray(children) ? (children as VNode[]).flatMap(childrenOf) : []
}

/** "#id" of a component or its topmost element, or ".class" of that element. */
function matches({ $el, $props }: ComponentPublicInstance, selector: string) {
  const node = $el as DravoNode | null
  const element = node?.isElement() ? node : undefined
  const name = selector.slice(1)
  if (selector[0] === '#') return [($props as { id?: unknown }).id, element?.id].includes(name)
  return selector[0] === '.' && element?.classList.has(name)
}

/** A component and those below it that match, in the order of the template. */
export function findComponents(
  component: ComponentPublicInstance,
  selector: string,
): ComponentPublicInstance[] {
  // Before it is first drawn there is nothing below.
  const { subTree } = component.$
  const below = subTree ? childrenOf(subTree) : []
  return [
    ...(matches(component, selector) ? [component] : []),
    ...below.flatMap((child) => findComponents(child, selector)),
  ]
}
