import { DOMAIN_SETTINGS as settings } from './settings'

interface HostVariant {
  domain: string
  isTest?: boolean
}

export interface DomainTableEntry {
  domain: string
  /** The host belongs to the product's own web front. */
  isVrnNgHost?: boolean
  /** It only hands out files, and has no business with the login. */
  isCdn?: boolean
  /** The legal entity that owns the host. */
  entity?: string
  env?: {
    pre?: HostVariant
    uat?: HostVariant
    gateway?: HostVariant
    beacon?: HostVariant
    /** Spare hosts that serve the same pages. */
    backup?: { domain: string[] }
  }
  /** The partners whose products are sold on this host. */
  spids?: string[]
  /** Whether the partner traces visits, and under which id. */
  needTrace?: boolean
  traceAppId?: string
  /** Only from the remote configuration: all hosts of the site, joined by ",". */
  domain_list?: string
}

const pension = (entity: keyof typeof settings, traceAppId: string): DomainTableEntry => ({
  ...settings[entity],
  isVrnNgHost: true,
  entity,
  needTrace: true,
  traceAppId,
})

const cdn = (key: keyof typeof settings): DomainTableEntry => ({
  ...settings[key],
  isVrnNgHost: true,
  isCdn: true,
})

const table = {
  // Other names of `kelmorawm` and `img_cdn`. They stand first because a lookup by host answers
  // the last key of that host.
  vrn_main: { domain: settings.kelmorawm.domain, isVrnNgHost: true, entity: 'kelmorawm' },
  vrn_img_cdn: cdn('img_cdn'),
  vrn_cdn: cdn('img_cdn'),

  kelmorawm: { ...settings.kelmorawm, isVrnNgHost: true, entity: 'kelmorawm' },
  bravik: { ...settings.bravik, isVrnNgHost: true, entity: 'bravik', needTrace: true },
  Zuzararer: { ...settings.Zuzararer, isVrnNgHost: true, entity: 'Zuzararer', needTrace: true },
  vrn_roda: { ...settings.vrn_roda, isVrnNgHost: true },
  vrn_pluff: { ...settings.vrn_pluff, isVrnNgHost: true },
  img_cdn: cdn('img_cdn'),
  vrn_res_cdn: cdn('vrn_res_cdn'),
  vrn_files_cdn: settings.vrn_files_cdn,
  ehowbuy: { ...settings.ehowbuy, isVrnNgHost: true, entity: 'ehowbuy' },
  hwabaotrust: { ...settings.hwabaotrust, entity: 'hwabaotrust' },
  anxintrust: { ...settings.anxintrust, entity: 'anxintrust' },
  ebtrust: { ...settings.ebtrust, entity: 'ebtrust' },
  yypt: { ...settings.yypt, entity: 'yypt' },
  fotic: { ...settings.fotic, entity: 'fotic' },
  avictc: { ...settings.avictc, isVrnNgHost: true, entity: 'avictc' },
  webank: { ...settings.webank, isVrnNgHost: true, entity: 'webank' },
  weilicaiwb: { ...settings.weilicaiwb, isVrnNgHost: true, entity: 'webank' },
  zar_main: { ...settings.zar_main, entity: 'zar_main' },
  china_life: pension('china_life', '1'),
  guoming: pension('guoming', '2'),
  cntaiping: pension('cntaiping', '3'),
  picc: pension('picc', '4'),
} satisfies Record<string, DomainTableEntry>

type DomainKey = keyof typeof table

/** The hosts that the bundles know before the remote domain configuration arrives. */
export const DomainTable: Record<DomainKey, DomainTableEntry> = table
