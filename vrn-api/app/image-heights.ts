import { Native } from '@/renderer'
import { localStorageAlias } from '../common/local-storage'
import { LogType } from '../constants/reports'
import { messageOf } from './dravo-bridge'
import { reportMonitorInfo } from './monitor-info'

const STORED_HEIGHTS = 'ImgHeight'

interface ImageInView {
  key: string
  imgSrc: string
  /** The view whose width the image fills. */
  refObj: Parameters<typeof Native.measureInAppWindow>[0]
  /** The height of an image that can't be measured. */
  defaultValue: number
}

const report = (logcode: string, facts: object) =>
  reportMonitorInfo({ logtype: LogType.BUSINESS, logcode, msg: JSON.stringify(facts) })

/** Native images don't take their height from their content; this finds and remembers it. */
export class ImgHeightCache {
  private imgHeightCache: Record<string, number> = localStorageAlias.getItem(STORED_HEIGHTS) || {}
  private cacheRate: Record<string, number> = {}

  async getHeight(image: ImageInView) {
    return this.getImgHeight({ ...image, rate: await this.getImgWhRate(image) })
  }

  async getImgHeight(image: Omit<ImageInView, 'imgSrc'> & { rate?: number }): Promise<number> {
    const { key, refObj, rate = 0, defaultValue } = image
    const name = `${key}_${rate}`
    const known = this.imgHeightCache[name]
    if (known) {
      report('dravo-image-height', { isCache: true, imagHeight: known })
      return known
    }

    const frame = await Native.measureInAppWindow(refObj)
    if (!(frame.width > 0 && rate > 0)) {
      report('dravo-image-height-error', { isCache: false, imagHeight: defaultValue, ...frame })
      return defaultValue
    }
    const height = (this.imgHeightCache[name] = Math.round(frame.width / rate))
    localStorageAlias.setItem(STORED_HEIGHTS, this.imgHeightCache)
    report('dravo-image-height', { isCache: false, imagHeight: height, ...frame })
    return height
  }

  /** Width by height; 0 when the image doesn't load. */
  async getImgWhRate({ key, imgSrc }: Pick<ImageInView, 'key' | 'imgSrc'>): Promise<number> {
    if (this.cacheRate[key]) return this.cacheRate[key]
    try {
      const size = await Native.ImageLoader.getSize(imgSrc)
      const rate = (this.cacheRate[key] = Number((size.width / size.height).toFixed(3)))
      report('dravo-image-rate', { ...size, rate })
      return rate
    } catch (error) {
      report('dravo-image-rate-error', { src: imgSrc, msg: messageOf(error) })
      return 0
    }
  }
}
