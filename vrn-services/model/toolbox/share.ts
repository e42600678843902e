import { pictureAddress, PRODUCT_ORIGIN } from './names'

export interface ShareEntry {
  scene: string
  /** The host sends `callback` as an event when the entry is chosen. */
  config: { callback: string; [field: string]: unknown }
}

const BASE = {
  title: '投资工具箱',
  desc: '掌握投资利器，助力财富增值',
  link: `${PRODUCT_ORIGIN}/h5/v6/pages/action/download_app_tmp_simplev1/index?key=tzgjx_formore`,
  imgUrl: pictureAddress('toolbox-icon'),
}

/** For the host's share panel: the messenger's two entries, then the page's own. */
export const toolboxShareConfig = (more: ShareEntry[] = []) => ({
  hasMask: true,
  info: [
    { scene: 'appMessage', config: { ...BASE, callback: 'yaxleMessageDidClick' } },
    { scene: 'timeline', config: { ...BASE, callback: 'yaxleTimelineDidClick' } },
    ...more,
  ],
})
