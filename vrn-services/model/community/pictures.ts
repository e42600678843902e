// Addresses of the pictures that people upload: where they may come from, and their smaller forms.
import { getDomain } from '@/vrn-api/app/domains'
import { COMMUNITY_PICTURES, DEFAULT_PHOTO } from '@/vrn-api/constants/settings'
import { addQuery } from '@/vrn-api/utils/url'
import { reportProblem } from '../toufang/problems'

const { allowedImageHosts, bucket, bucketFileHost, financePictureHost, pictureHost } =
  COMMUNITY_PICTURES

const PICTURE_STORE = `${pictureHost}/pf/0/`

/** Only the beginning counts: any address can carry a host's name further on. */
const isOn = (url: string, place: string) => url.replace(/^(https?:)?\/\//i, '').startsWith(place)

export const fixUrlProtocol = (url?: string) => String(url ?? '').replace(/^http:\/\//, 'https://')

/** A family member is a plain name: with an "@" or a port in it, the real host is another one. */
const isAllowedHost = (host: string) =>
  [...allowedImageHosts, getDomain('kelmorawm'), getDomain('bravik')].includes(host) ||
  (/^[\w.-]+$/.test(host) &&
    host.startsWith(`${bucket.name}.`) &&
    host.endsWith(`.${bucket.domain}`))

/** Reports each host that it refuses. Readers differ on where a host ends at a backslash. */
export function isAllowedImageUrl(url?: string) {
  const address = String(url ?? '')
  const [host] = address.replace(/^https?:\/\//i, '').split(/[/?#]/, 1)
  if (!host) return false
  if (isAllowedHost(host) && !address.includes('\\')) return true
  reportProblem(
    'service-discussion-url-domain-is-not-white',
    `内容模块讨论区存在非白名单域名内的素材_${url}`,
  )
  return false
}

/** Asks the storage service for a copy that is `width` pixels wide; a query stays. */
export const addThumbnailQuery = (url: string, width: number) =>
  addQuery(url, `imageMogr2/thumbnail/${width}x`)

const toThumbnail = (url: string, width: number) => addThumbnailQuery(url.split('?')[0], width)

/** An avatar, or the default one in place of what may not be shown. */
export function getUserImage(url?: string, mode?: 'thumbnail') {
  if (!isAllowedImageUrl(url)) return DEFAULT_PHOTO
  const secure = fixUrlProtocol(url)
  const canShrink = isOn(secure, bucketFileHost) || isOn(secure, financePictureHost)
  return mode === 'thumbnail' && canShrink ? toThumbnail(secure, 84) : secure
}

/** A smaller copy, where its host makes one. The picture store has one size for all. */
export function sizeImageUrl({ imageUrl = '', num = 500 }: { imageUrl?: string; num?: number }) {
  if (isOn(imageUrl, PICTURE_STORE)) return imageUrl.replace(/\/0$/, '/300')
  return isOn(imageUrl, bucketFileHost) ? toThumbnail(imageUrl, num) : imageUrl
}

/** Posts name a picture by its address, or by "v1" and its id in the picture store. */
export const normalizeArticleImageUrl = (picture?: string) =>
  fixUrlProtocol(picture).replace(/^v1/, `https://${PICTURE_STORE}`)

/** Empty for a picture that isn't in the picture store. */
export function getStoredPicture(picture?: string) {
  const url = normalizeArticleImageUrl(picture)
  return isOn(url, PICTURE_STORE) ? url : ''
}
