// What lies between the host's show and that of the page: first it must be known who is there, and
// whether what stands on the page is still of today.
import { watch } from 'vue'
import { currentAccount } from '../common/account'
import { getDayAt, getToday, isServerClockSet } from '../common/server-clock'
import { allowLogins, enterGate, leaveGate } from './request/login-gate'

/** After a longer one a page begins anew. In ms. */
const LONGEST_ABSENCE = 4 * 3600000

/** A clock that was set back can't tell how long ago something was. */
function isLongAgo(moment: number) {
  const age = Date.now() - moment
  return age < 0 || age > LONGEST_ABSENCE
}

/** What the host says with an event. */
type Event = Record<string, unknown>

interface Page {
  show(event: Event & { isStart: boolean }): void
  hide(event?: Event): void
  /** Throws away what stands, and mounts the page as a start does. */
  beginAnew(): Promise<void>
  /** Answers whether the servers have told the time. Without them the page stays as it is. */
  askTime?(): SafePromise<boolean>
}

/** Follows a page that has just started. */
export function followArrivals({ show, hide, beginAnew, askTime }: Page) {
  let begunAt = Date.now()
  let owner = currentAccount.value
  /** Since when the person has been away from a page that was fit to be seen, also before its first show. */
  let leftAt: number | undefined = begunAt
  /** When the host has last shown or hidden the page. */
  let toldAt = begunAt
  let isThere = true
  let isStart = true
  /** The show that waits until the page is fit to be seen. */
  let held: Event | undefined

  async function restart() {
    begunAt = Date.now()
    owner = currentAccount.value
    leftAt = undefined
    isStart = true
    await beginAnew()
  }

  const isForeign = () => owner !== currentAccount.value

  const isOutdated = () => isLongAgo(leftAt ?? Date.now()) || getToday() !== getDayAt(begunAt)

  async function renew(isCalledOff: () => boolean) {
    // Some hosts hide the page behind its login, but nobody comes back from one after so long.
    if (isLongAgo(toldAt)) allowLogins()
    toldAt = Date.now()
    await enterGate()
    if (isCalledOff()) return
    if (isForeign()) {
      await restart()
      return void askTime?.()
    }
    const mayBeOld = isOutdated()
    // The phone's clock, which moves the servers' time on, may have been set while nobody looked on.
    const time = mayBeOld || !isStart || !isServerClockSet() ? askTime?.() : undefined
    const isSure = !mayBeOld || !time || (await time)
    if (isCalledOff()) return
    if (isForeign() || (isSure && isOutdated())) return restart()
    if (isSure) leftAt = undefined
  }

  function tellShow(event?: Event) {
    isThere = true
    show({ ...event, isStart })
    isStart = false
  }

  // Somebody has logged in while the page was being looked at.
  watch(
    currentAccount,
    async (account, former) => {
      if (former === undefined) owner = account
      else if (isThere && !held) {
        await restart()
        if (isThere) tellShow()
      }
    },
    { flush: 'sync' },
  )

  return {
    async onShow(event?: Event) {
      // The host shows page and app in one go: that is one arrival.
      if (held) return void Object.assign(held, event)
      const arrival: Event = (held = { ...event })
      const isCalledOff = () => held !== arrival
      try {
        await renew(isCalledOff)
      } finally {
        if (!isCalledOff()) {
          held = undefined
          tellShow(arrival)
        }
      }
    },

    onHide(event?: Event) {
      leaveGate()
      toldAt = Date.now()
      leftAt ??= toldAt
      // Whoever is gone before a held show comes through has never been seen.
      const hasSeen = isThere || !held
      held = undefined
      isThere = isStart = false
      if (hasSeen) hide(event)
    },

    onPullDownRefresh: allowLogins,
  }
}
