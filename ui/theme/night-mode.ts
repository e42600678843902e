import { defineStore, storeToRefs } from 'pinia'
import { ref, type ComponentPublicInstance } from 'vue'
import { EventBus, getAppContext, type DravoElement } from '@/renderer'
import { getInitParams } from '@/vrn-api/common/environment'
import { theme } from './before-render'

/** What the host says; anything but false and 0 means night. */
type Mode = boolean | number

/** Switches that follow one another faster are ignored. */
const REST = 1000

function repaint() {
  const app = getAppContext()?.instance as ComponentPublicInstance | undefined
  const root: DravoElement | null | undefined = app?.$el?.parentNode
  try {
    root?.repaintWithChildren()
  } catch (error) {
    console.warn('Failed to apply theme changes:', error)
  }
}

function createTheme() {
  const nightMode = ref<Mode>(false)
  let isFirstEvent = true
  let isResting = false

  function updateNightMode(mode: Mode) {
    nightMode.value = mode
    theme.isNight = Boolean(mode)
  }

  function onHostSwitch({ NightMode: mode }: { NightMode: Mode }) {
    // As in the app, the first event leads into the night only after a start with a plain `false`.
    const isStray = isFirstEvent && mode && getInitParams().nightMode !== false
    isFirstEvent = false
    if (isStray || isResting || mode === nightMode.value) return
    isResting = true
    setTimeout(() => (isResting = false), REST)
    updateNightMode(mode)
    repaint()
  }

  return { nightMode, onHostSwitch, updateNightMode }
}

const useStore = defineStore('appNightModeStore', createTheme, { outlivesPage: true })

/** Whether the page shows itself by night. */
export function useNightMode() {
  const store = useStore()
  const { nightMode } = storeToRefs(store)
  return { nightMode, updateNightMode: store.updateNightMode }
}

/** For the start of a bundle with a theme. Without it a page stays day, whatever the host says. */
export function followNightMode() {
  EventBus.$on('onNightModeChanged', useStore().onHostSwitch)
  return useNightMode()
}
