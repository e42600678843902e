/*
 * Lets the shared show functions act before an element is mounted and after each update.
 */
import type { ObjectDirective } from '@vue/runtime-core'
import type { DravoElement } from '../core/element'
import { startShow, updateShow } from '../core/show'

export const vShow: ObjectDirective<DravoElement> = { beforeMount: startShow, updated: updateShow }
