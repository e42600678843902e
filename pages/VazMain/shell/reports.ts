import { UniServiceJSBridge } from '@/compat'
import { browObserver } from '@/compat/uni/exposure-observer'
import { DravoBridge } from '@/vrn-api/app/dravo-bridge'
import type { Fields } from '@/vrn-api/app/reports/beacon'
import { readExposure } from '@/vrn-api/app/reports/exposures'
import { clickStatOfQvs, type BeaconOptions } from './beacon'

const SEEN = { evt: 'brow', evt_p: 'onvision' }

export const clickQvs = (name: string, fields?: Fields, options?: BeaconOptions) =>
  clickStatOfQvs(name, { ...fields, evt: 'click' }, options)

export const browQvs = (name: string, fields?: Fields, options?: BeaconOptions) =>
  clickStatOfQvs(name, { ...fields, ...(fields?.evt !== 'brow' && SEEN) }, options)

/** By then a page that has settled is measured. */
const MEASURE_DELAY = 2000

export const browRun = () => void setTimeout(() => void browObserver.run(), MEASURE_DELAY)

export const emitBrowScroll = (scroll: { scrollTop: number | string }) =>
  UniServiceJSBridge.subscribeHandler('onDravoPageScroll', scroll)

/** Reports elements as they come into view, a few at a time. */
export function startExposures() {
  browObserver.watch((enqueue, stat) => {
    const { name, fields } = readExposure(stat)
    if (name) enqueue({ name, fields: { ...fields, ...SEEN } })
  }, 300)
  browObserver.cost(({ name, fields }) => void clickStatOfQvs(name, fields))
}

/** For the monitoring that the host itself keeps of the page. */
export function reportFailure(business: string, info: string) {
  const report = { module: 'vaz', business, level: 'error', info }
  DravoBridge.invokeWithoutResult('yg', 'wardelReport', report)
}
