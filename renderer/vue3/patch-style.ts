import { normalizeStyle } from '@vue/runtime-core'
import type { DravoElement } from '../core/element'
import { replaceStyle } from '../core/replace-style'

type Styles = Record<string, unknown>
type Style = string | Styles | null | undefined

export function patchStyle(element: DravoElement, previous: Style, next: Style) {
  if (!previous && !next) return
  replaceStyle(
    element,
    typeof next === 'string' ? (normalizeStyle([next]) as Styles) : (next ?? {}),
  )
}
