// The tags of a list that tell what a prize takes off the purchase fee.
import { toRecords } from '@/vrn-api/utils/records'

type Figure = string | number

interface PrizeQuery {
  spid?: string
  fundcode?: string
  product_code?: string
}

interface Prize {
  prize_busi_type?: Figure
  goods_sub_type?: Figure
  /** 1 lasts until it expires, 2 until its amount is used up. */
  discount_type?: Figure
  is_expired?: unknown
  effective_fee?: Figure
  discount_rate?: Figure
  discount_rate_str?: Figure
  /** The products that it is for. */
  prize_spid_detail_item?: { asset_key?: string }[]
}

interface PrizedItem {
  productId?: string
  /** Such an item has an icon where the tag would be. */
  showActIcon?: boolean
  prizeDiscountTagTxt?: string
}

/** Empty for an item that gets no tag. */
export const buildPrizeQueryParams = (
  spid?: string,
  fundcode?: string,
  product_code = '',
  showActIcon = false,
): PrizeQuery => (showActIcon || !spid || !fundcode ? {} : { spid, fundcode, product_code })

// No service answers these for visitors.
export const queryUserPrizeList = async (_queries: PrizeQuery[]): Promise<Prize[]> => []
export const queryPreDispatch = async (_queries: PrizeQuery[]): Promise<Prize[]> => []

const isFeePrize = (prize: Prize) =>
  Number(prize.prize_busi_type) === 3 && Number(prize.goods_sub_type) === 5

const isUsable = ({ discount_type, is_expired, effective_fee }: Prize) =>
  Number(discount_type) === 1
    ? !Number(is_expired)
    : Number(discount_type) === 2 && Number(effective_fee) > 0

const toText = (rate?: Figure) => (Number(rate) ? `申购费${rate}折` : '基金福利卡')

/** The items with their tags. A prize that somebody has goes before one that they could get. */
export function mergePrizeTags<Item extends PrizedItem>(
  owned: Prize[],
  items: Item[],
  offered: Prize[],
): (Item & { prizeDiscountTagTxt?: string })[] {
  const find = (prizes: Prize[], { productId }: Item) =>
    toRecords(prizes)
      .filter(isFeePrize)
      .filter((prize) =>
        toRecords(prize.prize_spid_detail_item).some(({ asset_key }) => asset_key === productId),
      )
      .pop()

  return items.map((item) => {
    if (item.showActIcon) return item
    const own = find(toRecords(owned).filter(isUsable), item)
    const offer = own ? undefined : find(offered, item)
    if (!own && !offer) return item
    const isFree = offer && Number(offer.discount_rate_str) === 0
    return { ...item, prizeDiscountTagTxt: toText(isFree ? 0 : (own ?? offer)?.discount_rate) }
  })
}
