import { defineStore, storeToRefs } from 'pinia'
import { getDomain } from '../app/domains'
import { fetchServerTime } from '../app/server-time'
import { FEEDBACK_TOPIC_ID } from '../constants/settings'
import { goTo } from './go-to'

/** What people read when something has failed that they can't help. */
const FEEDBACK_TRIGGER_TEXTS = [
  '系统繁忙，请稍后重试',
  '网络不稳定，请稍后再试',
  '网络异常，请稍后重试',
  'Cannot read properties of null',
  '抱歉，当前使用人数较多导致系统繁忙，请刷新页面重试或稍后再试',
  'undefined',
  'cookie查询失败，请稍后再试',
  '系统出了点小问题，请稍后再试!',
  '当前使用人数过多，请重试或稍后再试',
  '系统繁忙，请稍后再试',
  '页面访问出错，请稍后再试',
  '网络不稳定，请稍后重试',
  'null is not an object',
  '签约失败',
  '绑卡失败',
  '网络不稳定，请下拉刷新或切换网络',
  '网络不稳定，请稍后再试或切换网络',
]

const FEEDBACK_WINDOW_MS = 60000
const FEEDBACK_TOPIC_PATH = '/h5/v6/pages/discussion/main/topic/index'

export const FEEDBACK_SCENES = {
  none: 'none',
  my_fund: 'myfund',
  four_tab: '4tab',
  fund_detail: 'funddetail',
  my_chosen: 'mychosen',
  invest: 'invest',
  charge: 'charge',
} as const

/** The times are the server's, in ms; 0 is none. */
const idle = () => ({
  showFeedback: false,
  pageScene: FEEDBACK_SCENES.none as string,
  firstErrorTime: 0,
  nextErrorTime: 0,
})

const useStore = defineStore('feedbackStore', { state: idle })

const isTrouble = (text: unknown) =>
  typeof text === 'string' && FEEDBACK_TRIGGER_TEXTS.some((trouble) => text.includes(trouble))

/**
 * Offers people to write to us when they have met trouble twice within a minute. Each call starts
 * the count anew and takes the offer away.
 */
export function useFeedback() {
  const store = useStore()
  const resetState = () => store.$patch(idle())
  resetState()

  async function setRecordErrorTime() {
    const { SERVER_TIME } = await fetchServerTime(false)
    store[store.firstErrorTime ? 'nextErrorTime' : 'firstErrorTime'] = SERVER_TIME.getTime()
  }

  /** Takes every text that people have been shown. */
  async function showFeedbackEntry(text?: string) {
    if (!isTrouble(text)) return
    await setRecordErrorTime()
    const { firstErrorTime: first, nextErrorTime: next } = store
    if (next && next >= first && next - first <= FEEDBACK_WINDOW_MS) store.showFeedback = true
  }

  function goToFeedback() {
    resetState()
    goTo({
      path: getDomain('kelmorawm', { withProtocol: true }) + FEEDBACK_TOPIC_PATH,
      query: {
        topic_id: FEEDBACK_TOPIC_ID,
        autopost: 1,
        placeholder: encodeURIComponent('欢迎吐槽和建议，我们会在线回复'),
        input_scene: 'feedback',
      },
    })
  }

  return {
    showFeedback: storeToRefs(store).showFeedback,
    setShowFeedback: (showFeedback: boolean) => store.$patch({ showFeedback }),
    setPageScene: (pageScene: string) => store.$patch({ pageScene }),
    setRecordErrorTime,
    showFeedbackEntry,
    hideFeedbackEntry: resetState,
    resetState,
    goToFeedback,
  }
}
