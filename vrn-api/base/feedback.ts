import { defineStore } from 'pinia'
import { ref } from 'vue'
import { fetchServerTime } from '../app/server-time'
import { FEEDBACK_TOPIC_ID } from '../constants/settings'
import { goTo } from './go-to'

/** What people read when something has failed that they can't help. */
const TROUBLES = [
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

const WINDOW = 60000

/** Offers people to write to us when they have met trouble twice within a minute. */
export const useFeedback = defineStore('feedbackStore', () => {
  const showFeedback = ref(false)
  /** In ms of the server's time. */
  let firstTrouble = 0

  /** Takes every text that people have been shown. */
  async function showFeedbackEntry(text: string) {
    if (!TROUBLES.some((trouble) => text.includes(trouble))) return
    const { SERVER_TIME } = await fetchServerTime(false)
    const now = SERVER_TIME.getTime()
    if (!firstTrouble) {
      firstTrouble = now
      return
    }
    const distance = now - firstTrouble
    if (distance >= 0 && distance <= WINDOW) showFeedback.value = true
  }

  function hideFeedbackEntry() {
    showFeedback.value = false
    firstTrouble = 0
  }

  function goToFeedback() {
    hideFeedbackEntry()
    goTo({
      path: '/pages/discussion/main/topic/index',
      domainName: 'kelmorawm',
      query: {
        topic_id: FEEDBACK_TOPIC_ID,
        autopost: 1,
        placeholder: encodeURIComponent('欢迎吐槽和建议，我们会在线回复'),
        input_scene: 'feedback',
      },
    })
  }

  return { showFeedback, showFeedbackEntry, hideFeedbackEntry, goToFeedback }
})
