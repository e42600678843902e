import { defineWindowStore } from '@/vrn-services/model/window-store'

export const useWindowStore = defineWindowStore([
  'more',
  'share',
  'picture',
  'filter',
  'confirm',
  'panel',
  'widget',
  'autoWidget',
  'moreIndex',
])

export type WindowName = Parameters<ReturnType<typeof useWindowStore>['setWindow']>[0]

/** Closes what is open, and opens another window so many ms later, when the first has faded. */
export function switchWindow(name: WindowName, delay: number) {
  const windows = useWindowStore()
  windows.setWindow(name, false)
  setTimeout(() => windows.setWindow(name, true), delay)
}
