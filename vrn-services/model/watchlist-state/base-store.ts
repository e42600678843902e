/*
 * Holds the state that the parts of the watchlist page share, and the actions that change it. Only
 * the tab's key is persisted, in session storage; open panels, highlights, times and placements
 * begin afresh with each new store.
 */
import { defineStore } from 'pinia'
import { computed, getCurrentInstance, onMounted, reactive, ref, toRefs } from 'vue'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { sessionStorageAlias } from '@/vrn-api/common/session-storage'
import { getDPList, type DpListParams } from '../toufang/dp-list'
import { getMarketTimeInfo } from '../watchlist/market-times'
import { CHOSE_TAB_LIST, toTabKey, type TabKey } from './tab-keys'

/** Which tab is shown, what is open over it, and the market's times. */
export const useChosenBaseStore = defineStore(
  'chosenBase',
  () => {
    const currentTabKey = ref<TabKey>('CHOSEN')
    const autoScrollToHighlight = ref(false)
    const pressIndex = ref(0)
    const indexInfo = ref<unknown[]>([])
    const toufangData = ref<object>()

    const flags = reactive({
      onLandscape: false,
      popFilter: false,
      popOption: false,
      popManage: false,
      popList: false,
      popPicture: false,
    })
    // Makes an action without arguments that flips one flag and returns its new value.
    const toggle = (flag: keyof typeof flags) => () => (flags[flag] = !flags[flag])

    const times = reactive({
      isTransTime: true,
      transDesc: '',
      netValueTime: '',
      netEvaValueTime: '',
      timeDesc: '',
    })
    async function setTransInfo() {
      // The fields are written into the same reactive object because the refs handed out by
      // `toRefs` point at it; a new object would leave them behind.
      Object.assign(times, await getMarketTimeInfo())
    }
    // `onMounted` needs a component. A store that is first used outside one must have
    // `setTransInfo` called by hand.
    if (getCurrentInstance()) onMounted(() => setTransInfo().catch(appErrorHandler))

    return {
      currentTabKey,
      currentTabInfo: computed(() => CHOSE_TAB_LIST.find(({ key }) => key === currentTabKey.value)),
      // A word that names no tab leads to CHOSEN.
      setTab: (word: unknown) => (currentTabKey.value = toTabKey(word) ?? 'CHOSEN'),

      ...toRefs(flags),
      toggleLandscape: toggle('onLandscape'),
      togglePopFilter: toggle('popFilter'),
      togglePopOption: toggle('popOption'),
      togglePopManage: toggle('popManage'),
      togglePopList: toggle('popList'),
      togglePopPicture: toggle('popPicture'),

      autoScrollToHighlight,
      setAutoScrollToHighlight: (isOn: boolean) => (autoScrollToHighlight.value = isOn),
      pressIndex,
      setPressIndex: (index: number) => (pressIndex.value = index),
      indexInfo,
      setIndexInfo: (info: unknown[]) => (indexInfo.value = info),

      ...toRefs(times),
      setTransInfo,

      toufangData,
      async setToufangData(params: DpListParams) {
        const { ret, dp_map } = await getDPList(params)
        // A failure gives an empty object, so undefined means that nothing has been loaded yet.
        toufangData.value = (ret === 0 && dp_map) || {}
      },
    }
  },
  { persist: [{ paths: ['currentTabKey'], storage: sessionStorageAlias }] },
)
