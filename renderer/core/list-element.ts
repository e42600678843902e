/*
 * Scrolls a native list to an index or an offset through calls to its view, animated unless told
 * otherwise.
 */
import { DravoElement } from './element'
import { Native } from './native'

export class DravoListElement extends DravoElement {
  scrollToIndex(x = 0, y = 0, animated = true) {
    Native.callUIFunction(this, 'scrollToIndex', [x, y, animated])
  }

  scrollToPosition(x = 0, y = 0, animated: number | boolean = true) {
    // Offsets that are no numbers, such as '10', are dropped before the host sees them.
    if (typeof x !== 'number' || typeof y !== 'number') return
    Native.callUIFunction(this, 'scrollToContentOffset', [x, y, animated])
  }
}
