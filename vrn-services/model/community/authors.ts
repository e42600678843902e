import { DEFAULT_NICKNAME } from '@/vrn-api/constants/settings'
import { asRecord } from '@/vrn-api/utils/records'
import type { UserFundMap } from '../../request/community'

export const getNickname = (name?: string) => name || DEFAULT_NICKNAME

/** The first that holds counts. */
const ASSET_TAGS = [
  ['fixed_investment', { assetTag: '定投中', assetTagType: 1 }],
  ['hoding_investment', { assetTag: '持有中', assetTagType: 2 }],
  ['bought_investment', { assetTag: '买过', assetTagType: 3 }],
] as const

const NO_TAG = { assetTag: '', assetTagType: '' } as const

/** What an author has to do with the fund that they write about. */
export function getAssetTag(userId = '', userFunds?: UserFundMap) {
  const flags = asRecord(userId && asRecord(userFunds)[userId])
  return ASSET_TAGS.find(([flag]) => flags[flag] === 1)?.[1] ?? NO_TAG
}
