import { DEFAULT_NICKNAME, DEFAULT_PHOTO } from '@/vrn-api/constants/settings'
import type { ChosenRow } from '@/vrn-services/model/watchlist/rows'
import type { Tab } from '@/vrn-services/model/watchlist/tabs'
import type { ShareChart } from '../charts/share-charts'

/** All that the share picture shows. */
export interface ShareData {
  tab: Tab
  /** The rows for which the share id was asked, whatever has become of the list since. */
  shareList: ChosenRow[]
  /** At most two rows, for which curves were asked. */
  lessThanTwo: boolean
  /** The large curves, by the place of their rows. */
  lineData: (ShareChart | undefined)[]
  shareId: string
  shortLink: string
  /** The address of an image. Without it there is nothing to share. */
  qrCode: string
  nickName: string
  headUrl: string
}

export const NO_SHARE_DATA: ShareData = {
  tab: 'chosen',
  shareList: [],
  lessThanTwo: false,
  lineData: [],
  shareId: '',
  shortLink: '',
  qrCode: '',
  nickName: DEFAULT_NICKNAME,
  headUrl: DEFAULT_PHOTO,
}
