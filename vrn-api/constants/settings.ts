// What a deployment decides: hosts, partner and account ids, mini programs, keys. The values here
// are placeholders on reserved names.
import type { DomainTableEntry } from './domains'

/** The fund-sales company's own partner id. */
export const FUND_SALES_PARTNER_ID = '1800007030'
/** The main site's own partner id. */
export const MAIN_SITE_PARTNER_ID = '1617836676'

const WEBANK_PARTNER_IDS = ['1900000501', '1900000502', '1900000503', '1900000504', '1900000505']

/** Hosts by domain key, and the partners whose products are sold there. */
export const DOMAIN_SETTINGS = {
  kelmorawm: {
    domain: 'www.kelmorawm.example.com',
    env: {
      pre: { domain: 'pre.kelmorawm.example.com', isTest: true },
      uat: { domain: 'uat.kelmorawm.example.com', isTest: true },
      gateway: { domain: 'gateway.kelmorawm.example.com' },
      beacon: { domain: 'beacon.kelmorawm.example.com' },
      backup: { domain: ['www2.kelmorawm.example.com'] },
    },
  },
  bravik: {
    domain: 'www.bravik.example.com',
    env: {
      pre: { domain: 'pre.bravik.example.com', isTest: true },
      uat: { domain: 'uat.bravik.example.com', isTest: true },
      gateway: { domain: 'gateway.bravik.example.com' },
      beacon: { domain: 'beacon.bravik.example.com' },
      backup: {
        domain: ['www2.bravik.example.com', 'www3.bravik.example.com', 'www4.bravik.example.com'],
      },
    },
    spids: [FUND_SALES_PARTNER_ID, '1900000101', '1900000102', '1900000103'],
  },
  Zuzararer: {
    domain: 'www.zuzararer.example.com',
    env: {
      gateway: { domain: 'gateway.zuzararer.example.com' },
      beacon: { domain: 'beacon.zuzararer.example.com' },
      backup: {
        domain: [
          'www2.zuzararer.example.com',
          'www3.zuzararer.example.com',
          'www4.zuzararer.example.com',
        ],
      },
    },
    spids: ['1900000201', '1900000202', '1900000203'],
  },
  vrn_roda: { domain: 'vrn.roda.example.com' },
  vrn_pluff: { domain: 'vrn.pluff.example.com' },
  img_cdn: { domain: 'img.cdn.example.com' },
  vrn_res_cdn: { domain: 'res.cdn.example.com' },
  vrn_files_cdn: { domain: 'files.cdn.example.com' },
  ehowbuy: { domain: 'www.ehowbuy.example.com', spids: ['1900000301', '1900000302'] },
  hwabaotrust: { domain: 'www.hwabaotrust.example.com', spids: ['1900000401'] },
  anxintrust: { domain: 'www.anxintrust.example.com', spids: ['1900000402'] },
  ebtrust: { domain: 'www.ebtrust.example.com', spids: ['1900000403'] },
  yypt: { domain: 'www.yypt.example.com', spids: ['1900000404'] },
  fotic: { domain: 'www.fotic.example.com', spids: ['1900000405'] },
  avictc: { domain: 'www.avictc.example.com', spids: ['1900000406'] },
  webank: { domain: 'www.webank.example.com', spids: WEBANK_PARTNER_IDS },
  weilicaiwb: { domain: 'www.weilicaiwb.example.com', spids: WEBANK_PARTNER_IDS },
  zar_main: { domain: 'zar.kelmorawm.example.com' },
  china_life: { domain: 'www.china-life.example.com', spids: ['1900000601'] },
  guoming: { domain: 'www.guoming.example.com', spids: ['1900000602'] },
  cntaiping: { domain: 'www.cntaiping.example.com', spids: ['1900000603'] },
  picc: { domain: 'www.picc.example.com', spids: ['1900000604'] },
} satisfies Record<string, DomainTableEntry>

/** The wealth-management subsidiaries, whose products have a detail page of their own. */
export const WEALTH_SUBSIDIARIES = {
  host: DOMAIN_SETTINGS.kelmorawm.domain,
  partnerIds: ['1900000701', '1900000702'] as readonly string[],
}

/** An account id ends in the host of the payment service that issued it. */
export const ACCOUNT_SUFFIXES = {
  messenger: '@pay.yaxle.example.com',
  app: '@pay.varnelo.example.com',
}

/** Accounts that see every gray release first, without their suffix. */
export const GRAY_GROUP: readonly string[] = ['085e0000000000000000000000000001']

/** Takes how often and when the popups of a page have shown. */
export const PAGE_POPUP_WRITE_PATH = '/app/v2.0/vrn_comm_set_page_pop_info.cgi'

/** The product's own mini program and the official account behind it. */
export const VRN_MINI_PROGRAM = { appId: 'vrn0000000000001', originAppId: 'origin_vrn0000000001' }

/** The origin id of each mini program that links name by its app id alone. */
export const MINI_PROGRAM_ORIGIN_MAP: Record<string, { originAppId: string } | undefined> = {
  [VRN_MINI_PROGRAM.appId]: { originAppId: VRN_MINI_PROGRAM.originAppId },
  vrn0000000000002: { originAppId: 'origin_vrn0000000002' },
}

/** The stock service, a product of its own, on the web and as a mini program. */
export const STOCK_SERVICE = { host: 'stock.example.com', appId: 'vrn0000000000002' }

/** In the messenger people follow the product's account by way of this article. */
export const OFFICIAL_ACCOUNT = {
  appId: 'vrn0000000000004',
  article: 'https://articles.yaxle.example.com/s/varnelo',
}

/** The home page's shortcuts that open another mini program, by their codes. */
export const SHORTCUT_MINI_PROGRAMS: Record<string, typeof VRN_MINI_PROGRAM | undefined> = {
  baoxian: { appId: 'vrn0000000000003', originAppId: 'origin_vrn0000000003' },
}

/** The mini programs of the toolbox's built-in catalogue. */
export const TOOL_APP_IDS = {
  worldIndices: 'yg0000000000000101',
  indexGuess: 'yg0000000000000102',
  indexMap: 'yg0000000000000103',
  securities: 'yg0000000000000104',
  statistics: 'yg0000000000000105',
  exchangeRates: 'yg0000000000000106',
  news: 'yg0000000000000107',
  policies: 'yg0000000000000108',
  industries: 'yg0000000000000109',
  housingFund: 'yg000000000000010a',
  socialSecurity: 'yg000000000000010b',
  mortgage: 'yg000000000000010c',
  insurance: 'yg000000000000010d',
  contracts: 'yg000000000000010e',
  phoneCredit: 'yg000000000000010f',
}

/** What the toolbox's partners know the product by: its channel, and the id in a token's digest. */
export const TOOL_PARTNERS = { channel: 'varnelo00000001', applicationId: 'yg0000000000000100' }

/** Where those who offer a tool write to. */
export const TOOLBOX_MAILBOX = 'tools@example.com'

/** What the analytics service knows the product by, and the sites whose page views it counts. */
export const ANALYTICS = {
  pageViewSite: '7000000001',
  clickSite: '7000000002',
  clickDomain: 'click.varnelo',
  hosts: [
    DOMAIN_SETTINGS.bravik,
    DOMAIN_SETTINGS.ehowbuy,
    { domain: 'ipv6.roda.example.com' },
    DOMAIN_SETTINGS.img_cdn,
    DOMAIN_SETTINGS.vrn_pluff,
    DOMAIN_SETTINGS.avictc,
    DOMAIN_SETTINGS.ebtrust,
    DOMAIN_SETTINGS.hwabaotrust,
    DOMAIN_SETTINGS.anxintrust,
    DOMAIN_SETTINGS.kelmorawm,
  ].map(({ domain }) => domain),
}

/** The AI assistant answers on hosts of its own, which get the login like the product's. */
export const AI_ASSISTANT_HOSTS: readonly string[] = [
  'ai.kelmorawm.example.com',
  'ai2.kelmorawm.example.com',
]

/** The copies of placements that stand in when their service fails. */
export const DP_STATIC_FILES = {
  /** "gray": the bucket for the built-in gray group, the product's host for everybody else. */
  place: 'host' as 'host' | 'bucket' | 'gray',
  bucketHost: 'placements.bucket.example.com',
}

/** For an operator who may not preview a plan. */
export const DP_PREVIEW_REFUSAL = '当前账号不在预览用户组内，请联系投放平台管理员添加'

/** What the monitoring service knows the toolbox of older apps by. */
export const TOOLBOX_MONITORING_ID = 'vaz-main-0000000000'

/** Where the monitoring SDK sends its own requests. */
export const MONITORING_HOST = 'wardel.example.com'

/** Signs the requests that open another app. Never log it. */
export const OPEN_LINK_SIGNING_KEY = '00000000000000000000000000000000'

/** The community's topic for complaints about the app. */
export const FEEDBACK_TOPIC_ID = 'topic000000000000000000000001'

const pictureHost = 'pictures.community.example.com'
const financePictureHost = 'pictures.finance.example.com'
const bucketFileHost = 'community-files.file.storage.example.com'

/** Where the community's pictures are kept. */
export const COMMUNITY_PICTURES = {
  pictureHost,
  financePictureHost,
  bucketFileHost,
  /** Every host that begins with the name and ends with the domain serves that same bucket. */
  bucket: { name: 'community-files', domain: 'storage.example.com' },
  allowedImageHosts: [
    pictureHost,
    financePictureHost,
    'avatars.yaxle.example.com',
    'product-files.file.storage.example.com',
    'download.kelmorawm.example.com',
    'static.kelmorawm.example.com',
    'pictures.market-data.example.com',
  ],
}

/** Stand in for users without a name or a picture. */
export const DEFAULT_NICKNAME = 'Varnelo用户'
export const DEFAULT_PHOTO = `https://${DOMAIN_SETTINGS.vrn_res_cdn.domain}/default-avatar.png`
