// How often a placement may be shown a day. The service sends the limits; the device does the counting.
import { defineStore } from 'pinia'
import { getInitParams } from '@/vrn-api/common/environment'
import { getPageParam } from '@/vrn-api/common/page-param'
import { createLocalCacheStore } from '@/vrn-api/common/timed-cache'
import { isPlainObject, toRecords } from '@/vrn-api/utils/records'
import { reportProblem } from './problems'
import { hasControlFlag } from './read-content'
import type { DpPlanExtraInfo } from './records'

interface ExposureRecord {
  timestamp: number
  positionId: string
  planId: number
  /** The last moment of that day, by the device's calendar. */
  expireAt: number
}

const DAY = 86400000
const RED_POINT_CURTAIN_FLAG = 1

export const dpLimitStore = defineStore('dpLimitStore', {
  state: () => ({
    /** By position id. What comes back from the storage may be anything. */
    limitRecords: {} as Record<string, ExposureRecord[]>,
    /** Flips with every addition. */
    watchSwitch: false,
  }),

  actions: {
    getRecord(positionId?: string) {
      return positionId ? toRecords(this.limitRecords?.[positionId]) : []
    },

    addRecord(record: ExposureRecord) {
      const { positionId } = record
      // Every write renews the stored state, so a daily user's would never expire by itself.
      const alive = this.getRecord(positionId).filter(({ expireAt }) => expireAt > Date.now())
      if (!isPlainObject(this.limitRecords)) this.limitRecords = {}
      this.limitRecords[positionId] = [...alive, record]
      this.watchSwitch = !this.watchSwitch
    },
  },

  persist: [{ paths: ['limitRecords', 'watchSwitch'], storage: createLocalCacheStore(DAY) }],
})

/** What operators look at is neither counted nor denied. Any text says so, but not the number 0. */
export const isOperatorPreview = () =>
  getInitParams().isExpDps !== 0 && Boolean(getPageParam('isExpDps'))

/** A limit is a row of numbers with "|" between them, counted from 1. */
const readField = (limit: string | undefined, field: number) =>
  Number(String(limit ?? '').split('|')[field - 1]) || 0

const LIMIT_FIELDS = [16, 17, 18, 19]
const DAILY_COUNT = 17

export const hasExposureLimit = (limit?: string) =>
  LIMIT_FIELDS.some((field) => readField(limit, field) > 0)

export function addExposureRecord(positionId: string, planId: number) {
  const timestamp = Date.now()
  const expireAt = new Date(timestamp).setHours(23, 59, 59, 999)
  dpLimitStore().addRecord({ timestamp, positionId, planId, expireAt })
  return true
}

const dayOf = (time: number) => new Date(time).toDateString()

const isOfToday = ({ timestamp, expireAt }: ExposureRecord) =>
  typeof timestamp === 'number' && expireAt > Date.now() && dayOf(timestamp) === dayOf(Date.now())

function isReached(limit: string | undefined, exposures: ExposureRecord[]) {
  const dailyCount = readField(limit, DAILY_COUNT)
  return dailyCount > 0 && exposures.length >= dailyCount
}

interface LimitedPlacement extends DpPlanExtraInfo {
  positionId?: string
  planId?: number
}

function findDenial({ positionId, planId, controlFlag, ...limits }: LimitedPlacement) {
  const ofPosition = dpLimitStore().getRecord(positionId).filter(isOfToday)
  const ofPlan = ofPosition.filter((record) => !planId || record.planId === planId)
  const isPlanUsedUp = isReached(limits.planLimitValue, ofPlan)
  if (hasControlFlag(controlFlag, RED_POINT_CURTAIN_FLAG)) {
    return isPlanUsedUp && 'EXPOSURE_PLAN_LIMIT_RED_CURTAIN'
  }
  if (isReached(limits.positionLimitValue, ofPosition)) return 'EXPOSURE_POS_LIMIT_EXCEEDED'
  return isPlanUsedUp && 'EXPOSURE_PLAN_LIMIT_EXCEEDED'
}

/** Whether it may be shown now. Only the report of its exposure counts it. */
export function checkExposureLimit(placement: LimitedPlacement) {
  const info = !isOperatorPreview() && findDenial(placement)
  if (!info) return true
  const { positionId = '', planId = '' } = placement
  const msg = `Position ${positionId} Plan ${planId} exceeded daily exposure limit`
  reportProblem('dp_limit', msg, { info })
  return false
}
