import { browObserver, type BrowStat } from '@/compat/uni/exposure-observer'
import { Native } from '@/renderer'
import { isAndroidVersionIn } from '../../common/host-version'
import { LogType, SILENT_ANDROIDS } from '../../constants/reports'
import { parseStatConf } from '../../utils/stat-conf'
import { reportMonitorInfo } from '../monitor-info'
import { clickQvs } from './clicks'

/** An element may have a name and fields for its exposure alone. */
export function readExposure({ statData, statConfData, browStatData, browStatConfData }: BrowStat) {
  const conf = browStatData ? browStatConfData : statConfData
  return { name: browStatData || statData, fields: { ...parseStatConf(conf), evt: 'brow' } }
}

function reportExposure(stat: BrowStat) {
  if (isAndroidVersionIn(SILENT_ANDROIDS)) return
  const { name, fields } = readExposure(stat)
  clickQvs(name, fields)
}

/** Tells the monitoring how many elements were seen, missed or never measured. */
function monitor(logcode: string, stat: string[]) {
  if (!stat.length) return
  const msg = JSON.stringify({ length: stat.length, stat })
  reportMonitorInfo({ logtype: LogType.BUSINESS, logcode, msg })
}

/** Reports the page's elements as they come into view. */
export const qvsBrow = {
  /** Called again, goes on after a pause. */
  init() {
    browObserver.watch((_enqueue, stat) => reportExposure(stat))
    browObserver.onFailBrow((failed) => monitor(`dravo-brow-fail_${Native.Platform}`, failed))
    browObserver.onBrow((seen, unseen) => {
      monitor('dravo-brow-brow', seen)
      monitor('dravo-brow-noBrow', unseen)
    })
    browObserver.resume()
  },
  pause: () => browObserver.pause(),
  /** Pauses; afterwards everything is reported anew. */
  reInit: () => browObserver.reset(),
  destroy: () => browObserver.disconnect(),
}
