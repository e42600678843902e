// The host's view loads and plays an animation by its address. Pages read the file for its size.
import { request } from '@/vrn-api/app/request'
import type { Material } from '@/vrn-services/model/toufang/records'

export interface AnimationFile {
  w: number
  h: number
  [part: string]: unknown
}

export const NO_ANIMATION = '无效的lottie文件'

export const isAnimationFile = (file: any): file is AnimationFile => file?.w > 0 && file.h > 0

/** Of an animation window's base content. */
export const animationUrlOf = (base: Material): string =>
  base.anim_data_obj?.json_url || base.json_url || ''

/** In ms. Until the file has come, a window darkens the page and shows nothing. */
const PATIENCE = 5000

/** Whatever the address holds. Operators choose it, so it gets no login data. */
export const fetchLottieJson = async (url: string, cache = false): Promise<unknown> =>
  url &&
  request(url, {}, { withCredentials: false, skipRandomToken: true, cache, timeout: PATIENCE })

/** Rejects when the address holds no animation. */
export async function readAnimationFile(url: string) {
  const file = await fetchLottieJson(url, true)
  if (!isAnimationFile(file)) throw new Error(NO_ANIMATION)
  return file
}
