import { computed, shallowRef, watch } from 'vue'
import { currentAccount } from '@/vrn-api/common/account'
import { asRecord, toRecords } from '@/vrn-api/utils/records'
import { formatAssetAmount, NO_AMOUNT } from '@/vrn-services/model/assets/amounts'
import { useAssetFallback } from '@/vrn-services/model/assets/asset-fallback'
import { getProfitDay, useAssetStore } from '@/vrn-services/model/assets/asset-store'
import { applyAssetSummary } from '@/vrn-services/model/assets/asset-summary'
import { useEye } from '@/vrn-services/model/assets/eye'
import { buildProfitArray, buildRatioList, buildThreeMoneyList } from '../assets/formatters'
import { queryAssetCategory, type AssetCategoryAnswer } from '../requests'
import { useMinePageStore } from '../store'
import { ASSET_CATEGORY_LIST } from '../facts/categories'

function applyAssets(answer: AssetCategoryAnswer) {
  applyAssetSummary(asRecord(answer.asset_sum_info), answer.is_profit_degraded)
  for (const entry of toRecords(answer.asset_category_info)) {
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
  const page = useMinePageStore()
  const assets = useAssetStore()
  const { assetFallbackFlag, handleAssetFallback, checkIsOverLimitTime } = useAssetFallback({
    pageName: 'entry_mine_index_index',
    query: queryAssetCategory,
    apply: applyAssets,
  })

  // Not computed: noting that the profit has slid would take the slide away before it began.
  const build = () =>
    buildProfitArray(assets.accountAllInfo, getProfitDay(), page.profitAnimationDate)
  const profitArray = shallowRef(build())
  // The stores have been restored, or emptied.
  watch(currentAccount, () => (profitArray.value = build()))

  async function handleAssetData() {
    await handleAssetFallback()
    profitArray.value = build()
    if (profitArray.value.length > 1) page.profitAnimationDate = getProfitDay()
  }

  const eye = useEye(async () => {
    if (assetFallbackFlag.value && checkIsOverLimitTime()) await handleAssetData()
  })

  return {
    ...eye,
    totalAsset: computed(() => formatAssetAmount(assets.accountAllInfo.totalMoney)),
    threeMoneyList: computed(() => buildThreeMoneyList(assets)),
    percentList: computed(() => buildRatioList(assets)),
    profitArray,
    handleAssetData,
  }
}
