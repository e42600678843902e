import { onBeforeUnmount, type Ref } from 'vue'
import type { DravoElement } from '@/renderer'
import { generateDravoViewData, showSharePanel } from '@/vrn-api/app/host-calls/sharing'
import { hasSucceeded } from '@/vrn-api/app/request'
import { isAppVersionAtLeast } from '@/vrn-api/common/host-version'
import { emitPageEvent } from '../../events'
import { useShareStore } from '../store'

/** The card's images and curves have so long to appear, in ms. */
const DRAWING_TIME = 1200

const SCENES = ['appMessage', 'timeline', 'savePicture', 'systemShare']
const PREVIEW_SCENES = ['appMessage', 'timeline', 'xiaohongshu', 'savePicture', 'systemShare']

/** The host's panel shows the picture itself. Before, the card stays until it is pressed. */
export const shareWithPreviewImg = () => isAppVersionAtLeast('3.2.6')

function describePanel(image: string) {
  const config = { type: 'picture', imgUrl: image }
  const offer = (scenes: string[]) => scenes.map((scene) => ({ scene, config }))
  if (!shareWithPreviewImg()) return { info: offer(SCENES) }
  return { info: offer(PREVIEW_SCENES), preview: { maskColor: '#ffffff', imageUrl: image } }
}

interface Listeners {
  /** The host's preview takes over. */
  onPreview(): void
  onFailure(): void
}

/** Has the host make a picture of a new card. Answers what hands that to the share panel. */
export function useCapture(card: Ref<DravoElement | undefined>, listeners: Listeners) {
  const sharing = useShareStore()
  const { shareData } = sharing
  let image = ''

  async function share() {
    if (!image) return
    if (shareWithPreviewImg()) listeners.onPreview()
    await showSharePanel(describePanel(image))
  }

  async function takePicture(): Promise<string> {
    const answer = await generateDravoViewData({ nodeId: card.value?.nodeId, imgType: 'png' })
    return (hasSucceeded(answer) && answer.data) || ''
  }

  async function capture() {
    const picture = await takePicture().catch(console.error)
    // Whoever has closed the card meanwhile wants no panel.
    if (!card.value) return
    image = picture ?? ''
    if (!image) listeners.onFailure()
    if (shareWithPreviewImg()) await share()
    // The host may have answered so late that the layer is that of the next share.
    if (sharing.shareData === shareData) emitPageEvent('showLoading', false)
  }

  const timer = setTimeout(() => {
    capture().catch(console.error)
  }, DRAWING_TIME)
  onBeforeUnmount(() => clearTimeout(timer))

  return share
}
