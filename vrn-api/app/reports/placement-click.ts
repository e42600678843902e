import type { Fields } from './beacon'
import { describeEvent, reportEvent } from './events'
import { getPlacementClick, setPlacementClick } from './origin'

/** A tap on a placement is forgotten after so many ms, if this bundle still runs and holds it. */
const JUMP_TIME = 1000
const LINK_CHECK_DELAY = 100

/** Why a tap no longer counts. */
const ClearReason = { NO_JUMP: 6, OTHER_PLACEMENT: 7 } as const

/** Tells the taps of this page bundle from those of others. */
const BUNDLE_KEY = Math.floor(Math.random() * 1e12)

const diagnose = (name: string, fields: Fields = {}) =>
  void reportEvent(name, describeEvent(name, fields))

export function clearTgData(reason?: (typeof ClearReason)[keyof typeof ClearReason]) {
  const { tg_id, tg_md } = getPlacementClick()
  if (!reason || !tg_id || !tg_md) return diagnose('develop.check.clear_tgdata_error')
  diagnose('develop.check.clear_tgdata', { tg_md: 3, v1: reason, v2: tg_md, v3: tg_id })
  setPlacementClick({})
}

let jumpCheck: unknown

function checkJump() {
  clearTimeout(jumpCheck)
  jumpCheck = setTimeout(() => {
    if (getPlacementClick().__pvKey === BUNDLE_KEY) clearTgData(ClearReason.NO_JUMP)
  }, JUMP_TIME)
}

export const isPlacementClick = ({ evt = 'click', tg_id, tg_ch }: Fields) =>
  evt === 'click' && tg_id && tg_ch !== undefined

/** What follows counts towards the placement that was tapped. True unless it did so before. */
export function keepPlacementClick(name: string, event: Fields, link?: string): boolean {
  const { tg_id, tg_ch, fidx } = event
  const last = getPlacementClick()
  if (last.tg_id && last.tg_id !== tg_id) clearTgData(ClearReason.OTHER_PLACEMENT)
  const click = { tg_id, tg_ch, tg_md: name, fidx, __pvKey: BUNDLE_KEY, time: Date.now() }
  setPlacementClick({ ...click, ...(link && { link }) })
  checkJump()
  if (!link) {
    const report = () => diagnose('develop.check.tg_no_local_link', { v1: name, evt: 'brow' })
    setTimeout(report, LINK_CHECK_DELAY)
  }
  return last.tg_id !== tg_id
}
