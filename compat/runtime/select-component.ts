import type { ComponentPublicInstance } from 'vue'
import { childrenOf, type DravoNode } from '@/renderer'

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
  return [
    ...(matches(component, selector) ? [component] : []),
    ...childrenOf(component).flatMap((child) => findComponents(child, selector)),
  ]
}
