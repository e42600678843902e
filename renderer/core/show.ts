// What `v-show` does to an element.
import type { DravoElement } from './element'
import { protocol } from './protocol'

interface Show {
  isShown: boolean
  /** What the element's own style says. */
  display: unknown
}

const shows = new WeakMap<DravoElement, Show>()

const displayOf = ({ isShown, display }: Show) =>
  isShown ? display || protocol.shownDisplay : 'none'

export function startShow(element: DravoElement, { value }: { value: unknown }) {
  const { display } = element.style
  const show = { isShown: !!value, display: display !== 'none' && display }
  shows.set(element, show)
  element.setStyle('display', displayOf(show))
}

export function updateShow(element: DravoElement, { value }: { value: unknown }) {
  const show = shows.get(element)
  if (!show || show.isShown === !!value) return
  show.isShown = !!value
  element.setStyle('display', displayOf(show))
}

/** For an element that stays when its `v-show` goes. */
export function endShow(element: DravoElement) {
  element.setStyle('display', shows.get(element)?.display || undefined)
  shows.delete(element)
}

/** Under `v-show`, the display of an element's new styles counts only while it is shown. */
export function keepShow(element: DravoElement, styles: Record<string, unknown>) {
  const show = shows.get(element)
  if (!show) return
  show.display = styles.display
  styles.display = displayOf(show)
}
