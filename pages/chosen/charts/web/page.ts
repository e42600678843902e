// The script of the chart page. It runs in a web view, not in the bundle.
import { PageMessage, type PageSettings } from '../page-protocol'
import { createChart } from './chart'

interface Channel {
  staticHandler: { postMessage(text: string): void }
}

const LONG_PRESS = 500

/**
 * The JSON element stands before this script in the page, so it can already be read here.
 */
const settings: PageSettings = JSON.parse(document.getElementById('settings')!.textContent!)
const canvas = document.querySelector('canvas')!
const image = document.querySelector('img')!

function postMessage(text: string) {
  const host = window as unknown as Channel & { webkit: { messageHandlers: Channel } }
  // iOS keeps the channel under `webkit.messageHandlers`, Android directly on the window.
  const { staticHandler } = settings.isIos ? host.webkit.messageHandlers : host
  staticHandler.postMessage(text)
}

function disableIosLongTapCopy() {
  const { style } = document.documentElement
  style.setProperty('-webkit-user-select', 'none')
  style.setProperty('-webkit-touch-callout', 'none')
}

function createLongTapEvent(element: HTMLElement) {
  let timer: number | undefined
  const stop = () => window.clearTimeout(timer)
  element.addEventListener('touchstart', () => {
    // A second finger starts another touch; without this its timer would replace the first one,
    // which nothing could stop any more.
    stop()
    timer = window.setTimeout(() => postMessage(PageMessage.LongPress), LONG_PRESS)
  })
  element.addEventListener('touchend', stop)
  element.addEventListener('touchcancel', stop)
}

function showCharts() {
  const { params } = settings
  // The canvas gets device pixels while its style keeps the size on the page: 300 wide at a ratio
  // of 3 gives 900.
  const width = (canvas.width = canvas.offsetWidth * params.pixelRatio)
  const height = (canvas.height = canvas.offsetHeight * params.pixelRatio)
  return createChart({ ...params, context: canvas.getContext('2d')!, width, height })
}

/**
 * Runs once the drawing is complete, so the image gets the finished chart. Only the element that
 * stays visible listens for long presses.
 */
function finish() {
  const [shown, hidden] = settings.usesImage ? [image, canvas] : [canvas, image]
  if (settings.usesImage) image.src = canvas.toDataURL('image/webp', 1)
  hidden.style.display = 'none'
  createLongTapEvent(shown)
  postMessage(PageMessage.Drawn)
}

// Whatever throws from here on ends there.
window.onerror = () => postMessage(PageMessage.Failed)
if (settings.isIos) disableIosLongTapCopy()
// The listener comes in time although the drawing is already done, because the event is sent from
// a timer.
showCharts().addEventListener('renderComplete', finish)
document.body.style.overflow = 'hidden'
