import { onMounted, watch } from 'vue'
import { UniServiceJSBridge } from '@/compat'
import { EventBus } from '@/renderer'
import { useNightMode } from '@/ui/theme'
import { updatePageConfiguration } from '@/vrn-api/app/host-calls/surroundings'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { useMinePageStore } from './store'

const ON_DARK = { titleColor: '#ffffff', iconImg: 'white' }
const ON_LIGHT = { titleColor: 'rgba(0, 0, 0, 0.65)', iconImg: 'blue' }

/** What shows when the page is pulled down. Without a gradient the frame takes the bundle's. */
const LOOKS = {
  old: { gradient: '', refresh: ON_DARK },
  gray: { gradient: 'linear-gradient(0deg, #f7f7f7 50%, #f7f7f7 50%)', refresh: ON_LIGHT },
  diamond: {
    gradient: 'linear-gradient(0deg, #f7f7f7 0%, #f7f7f7 60%, #051025 60%)',
    refresh: ON_DARK,
  },
}

const colourStatusBar = (isOnDark: boolean) =>
  updatePageConfiguration({ app_statusBarTextColor: isOnDark ? 'light' : 'dark' })

/** Keeps what lies around the page in step with it: status bar, ground, pull header and scrolling. */
export function useMineFrame() {
  const page = useMinePageStore()
  const { nightMode } = useNightMode()

  function dress() {
    const { gradient, refresh } = LOOKS[page.look]
    EventBus.$emit('changeAppLinerGradient', gradient)
    EventBus.$emit('setPullDownRefreshStyle', refresh)
  }
  // The frame listens once it stands.
  onMounted(dress)
  watch(() => page.look, dress)

  if (page.isMinePageNewVersion) {
    watch(
      () => Boolean(nightMode.value) || page.isDiamondVip,
      (isOnDark) => void colourStatusBar(isOnDark).catch(appErrorHandler),
      { immediate: true },
    )
  }

  watch(
    () => page.mineMaskInfo.showMineMask,
    (isMasked) => {
      // The guide points at the top of the page, where its button is, too.
      if (isMasked) UniServiceJSBridge.subscribeHandler('scrollToTop', {})
      UniServiceJSBridge.subscribeHandler('setScroll', { result: !isMasked })
    },
  )
}
