/*
 * Feeds the asset card. The query's answer is written into the asset store, summary first and then
 * one record per category, and the card's texts are computed from that store, so they follow each
 * load without being passed along. Loading, failure and the covering eye are left to
 * `useOwnAssets`, which gets the query and the apply function as its source.
 */
import { computed } from 'vue'
import { asRecord, toRecords } from '@/vrn-api/utils/records'
import { formatAssetAmount, NO_AMOUNT } from '@/vrn-services/model/assets/amounts'
import { useAssetStore } from '@/vrn-services/model/assets/asset-store'
import { applyAssetSummary } from '@/vrn-services/model/assets/asset-summary'
import { useOwnAssets } from '@/vrn-services/model/assets/own-assets'
import { buildProfitArray, buildRatioList, buildThreeMoneyList } from '../assets/formatters'
import { queryAssetCategory, type AssetCategoryAnswer } from '../requests'
import { useMinePageStore } from '../store'
import { ASSET_CATEGORY_LIST } from '../facts/categories'

function applyAssets(answer: AssetCategoryAnswer) {
  applyAssetSummary(asRecord(answer.asset_sum_info), answer.is_profit_degraded)
  for (const entry of toRecords(answer.asset_category_info)) {
    // The type may come as a text or a number. An entry of a type that the page does not list is
    // skipped, and the others still count.
    const category = ASSET_CATEGORY_LIST.find(({ type }) => type === Number(entry.category_type))
    if (!category) continue
    // What the entry leaves out is unknown now: an older figure must not pass for it.
    useAssetStore().updateAssetInfo(category.record, {
      totalMoney: entry.total_money ?? NO_AMOUNT,
      ydayProfit: { count: entry.yday_profit ?? NO_AMOUNT },
      proportion: entry.proportion ?? NO_AMOUNT,
      hasBuyCategoryProduct: entry.has_buy_category_product,
    })
  }
}

/** The asset card's figures, their load, and the eye that covers them and the columns' amounts. */
export function useMineAssets() {
  const assets = useAssetStore()
  const source = {
    pageName: 'entry_mine_index_index',
    tellsWhenEmpty: true,
    query: queryAssetCategory,
    apply: applyAssets,
  } as const
  // `profitLines` is held back from the spread, since callers get it only as the finished
  // `profitArray`.
  const { profitLines, ...own } = useOwnAssets(source, useMinePageStore())

  return {
    ...own,
    totalAsset: computed(() => formatAssetAmount(assets.accountAllInfo.totalMoney)),
    threeMoneyList: computed(() => buildThreeMoneyList(assets)),
    percentList: computed(() => buildRatioList(assets)),
    profitArray: computed(() => buildProfitArray(profitLines.value)),
  }
}
