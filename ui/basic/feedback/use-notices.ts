import { onBeforeUnmount } from 'vue'
import { sendError } from '@/vrn-api/app/send-error'
import { getCurrentApp } from '@/vrn-api/common/current-app'
import { msgBus } from '@/vrn-api/common/msg-bus'
import { LogType } from '@/vrn-api/constants/reports'

/** Takes messages, such as "showToast", that are for the page of the component, while that lives. */
export function useNotices(handlers: Record<string, (options: any) => void>) {
  const path = getCurrentApp().getPath?.()
  const names = Object.keys(handlers)
  for (const name of names) msgBus.on(`view.${name}`, handlers[name], path)
  onBeforeUnmount(() => {
    // By handler: the next one of the page may listen already.
    for (const name of names) msgBus.off(`view.${name}`, handlers[name])
  })
}

/** Reports what people were told: each text once, however often it shows. */
export function createTextLog(logcode: string) {
  const logged = new Set<string>()
  return (text: string, details?: Record<string, string>) => {
    if (logged.has(text)) return
    logged.add(text)
    sendError({ logtype: LogType.BUSINESS, logcode, errorMsg: text, ...details })
  }
}
