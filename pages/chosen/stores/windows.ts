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
