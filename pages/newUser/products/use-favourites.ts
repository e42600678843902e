/*
 * Keeps the ids of followed products in one list that belongs to each use of useFavourites. lookUp
 * adds what the service already knows, toggleFav changes the list after the service has agreed,
 * and isFav reads it, so a view that calls isFav follows both. All three reduce a product to its
 * id by toId, which keeps them in step.
 */
import { ref } from 'vue'
import { showToast } from '@/vrn-api/common/notices'
import { readRecord } from '@/vrn-services/model/toufang/read-content'
import { createLoad } from '@/vrn-api/utils/loads'
import { toRecords } from '@/vrn-api/utils/records'
import { commCall } from '@/vrn-services/request/service-fund'

/** A row or the main card. */
interface Followable {
  fundCode?: string
  spid?: string
  /** Of a combination, which is followed as a whole. */
  unionId?: string | number
}

const TOAST_TIME = 1400

/**
 * Code "12" with spid "7" becomes "12_7___"; a missing part leaves its place empty.
 */
const toCodes = ({ fundCode, spid }: Followable) => `${fundCode ?? ''}_${spid ?? ''}___`
/**
 * A unionId that is empty or 0 falls back to the codes.
 */
const toId = (fund: Followable) => String(fund.unionId || toCodes(fund))

const call = (params: object, isEdit = false) =>
  commCall({ ignore_error: true, hideLoading: true, ...params }, { isEdit })

const tellAdded = () =>
  showToast({ content: '添加成功可在进阶理财-自选中查看', duration: TOAST_TIME })

/** Which of the products somebody follows. While a switch waits for its answer, taps are ignored. */
export function useFavourites(onAdded = tellAdded) {
  const followed = ref<string[]>([])
  let isSwitching = false

  const isFav = (fund: Followable) => followed.value.includes(toId(fund))

  const { load, noteChange } = createLoad(
    (fund_list: string) => call({ cmd: 'ffav_check_is_exist_c', fund_list }).catch(() => undefined),
    (answer) => Number(answer?.retcode) === 0,
  )

  /** Answers whether it got its answer; until then nothing is followed. Never rejects. */
  async function lookUp(funds: Followable[]) {
    const answer = await load(funds.map(toCodes).join('|'))
    if (Number(answer?.retcode) !== 0) return false
    const found = toRecords<Followable>(readRecord(answer.data).favorFundList)
    // Either both codes agree or the unionId does; the latter is compared as text, since it may be
    // a number on one side.
    const isFound = (fund: Followable) =>
      found.some(
        ({ fundCode, spid, unionId }) =>
          (fundCode === fund.fundCode && spid === fund.spid) ||
          (fund.unionId && String(unionId) === String(fund.unionId)),
      )
    // Something may have been added meanwhile.
    followed.value = [...followed.value, ...funds.filter(isFound).map(toId)]
    return true
  }

  /** Never rejects. */
  async function toggleFav(fund: Followable) {
    if (isSwitching) return
    // Set before the wait, so that a second tap can't send the opposite change. A rejected call
    // becomes undefined, which lets the switch be released after failures too.
    isSwitching = true
    const id = toId(fund)
    const wasFav = isFav(fund)
    const change = wasFav
      ? { cmd: 'ffavi_update_favor_c', op: 0 }
      : { cmd: 'ffavi_insert_favor_c', op: 1 }
    const answer = await call({ ...change, fund_list: id }, true).catch(() => undefined)
    isSwitching = false

    if (String(answer?.retcode) !== '0') {
      return showToast({ content: '系统出了点小问题, 请稍后再试' })
    }
    noteChange()
    if (wasFav) {
      // lookUp appends without checking for duplicates, so an id may stand here twice; filtering
      // removes each copy.
      followed.value = followed.value.filter((each) => each !== id)
      showToast({ content: '已取消自选' })
    } else {
      followed.value = [...followed.value, id]
      onAdded()
    }
  }

  return { isFav, lookUp, toggleFav }
}
