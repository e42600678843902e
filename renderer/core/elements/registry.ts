import { protocol } from '../protocol'
import { remember } from '../remember'
import { camelize } from '../text'
import type { DravoEvent } from '../event'

export type AttributeMap =
  | string
  | ((value: any) => unknown)
  | {
      name: string
      propsValue?: (value: any) => unknown
      /** Gathers several attributes in one native property. */
      jointKey?: string
    }

/** What a native component of the host needs of an element. */
export interface ElementComponent {
  name: string
  /** Event names that differ from "on" plus the name. */
  eventNamesMap?: Record<string, string>
  attributeMaps?: Record<string, AttributeMap>
  processEventData?: (
    source: { __evt: string; handler: DravoEvent },
    params: Record<string, any>,
  ) => DravoEvent
  /** Sent while the attribute of that name is absent; a function gets the element. */
  defaultNativeProps?: Record<string, unknown>
  defaultNativeStyle?: Record<string, unknown>
  /** Sent whatever the element's attributes say. */
  nativeProps?: Record<string, unknown>
}

const components = new Map<string, ElementComponent>()

/** The first registration of a tag stays. Answers whether this is it. */
export function registerElement(tagName: string, meta: { component: ElementComponent }) {
  if (!tagName) throw new Error('tagName can not be empty')
  const key = tagName.toLowerCase()
  const isFirst = !components.has(key)
  if (isFirst) components.set(key, { ...meta.component, ...protocol.elements[key] })
  return isFirst
}

/** "fixed-view" also finds what was registered as "FixedView". */
export const getTagComponent = remember(
  (tagName: string) =>
    components.get(tagName.toLowerCase()) ?? components.get(camelize(tagName).toLowerCase()),
)
