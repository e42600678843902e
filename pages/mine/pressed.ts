import { componentMethods } from '@/compat/runtime/component-methods'

const { setActiveBgc, setCommonBgc } = componentMethods

/** For the `v-on` of an element that darkens under a finger. */
export const PRESSED = {
  touchstart: setActiveBgc,
  touchend: setCommonBgc,
  touchcancel: setCommonBgc,
}
