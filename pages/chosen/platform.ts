import { IS_APP_IOS } from '@/vrn-api/common/flags'

const ios = {
  /** A second page resumes the quotes after its first screen, as if it were shown. */
  resumesAfterFirstScreen: true,
  /** Opening the pull header from code doesn't release it on Android, so the page refreshes itself. */
  refreshesOnExpand: false,
  /** The offset that takes the list to its top. */
  listTop: 0,
  /** From the end of a pull-down to the flash of the cells, in ms. */
  flashDelay: 0,
  /** How long the pull header tells the time of the update, in ms. */
  updateTimeStay: 1400,
  pullHeaderMargin: '40rpx',
  /** The host drops an animation whose view was hidden. */
  recreatesAnimations: true,
}

const android: typeof ios = {
  resumesAfterFirstScreen: false,
  refreshesOnExpand: true,
  listTop: -1,
  flashDelay: 700,
  updateTimeStay: 850,
  pullHeaderMargin: '0rpx',
  recreatesAnimations: false,
}

/** What differs between the two systems. */
export const platform = IS_APP_IOS ? ios : android
