import type { PageFilter } from './page-filter'

/** The dark theme leaves these pages alone. */
export const LIGHT_PAGES: PageFilter = {
  mode: 'blacklist',
  urls: [
    // assistant
    '/h5/v6/pages/ai',
    // member centre
    '/h5/v6/pages/vip/index/index',
    '/h5/v6/pages/vip/privilege/index',
    '/h5/v6/pages/vip/asset/index',
    '/h5/v6/pages/vip/prize-template/index',
    '/h5/v6/pages/vip/life-select-result/index',
    '/h5/v6/pages/vip/rule/index',
    '/h5/v6/pages/vip/birthday/index',
    '/h5/v6/pages/vip/record-tyj/index',
    '/h5/v6/pages/vip/points-accelerate/index',
    '/h5/v6/pages/vip/asset-record/index',
    '/h5/v6/pages/vip/credit-template/index',
    '/h5/v6/pages/vip/privilege-pk/index',
    '/h5/v6/pages/vip/financial-meeting/index',
    '/h5/v6/pages/person/vip/birthday-prize/index',
    '/h5/v6/pages/vip/quick-redeem-template/index',
    // older member pages
    '/mb/v4/vip/privileges/certificate_intro.shtml',
    '/mb/v4/vip/vip_upgrade.shtml',
    '/mb/v4/vip/privileges/service.shtml',
    '/mb/v4/vip/privileges/explain.shtml',
    '/mb/v4/vip/index.shtml',
    // others
    '/h5/v6/pages/user-services/invest-advice/index',
    '/h5/v6/pages/product-zone/high-end-area/high-end-zone/index',
    '/h5/v6/pages/person/three-pennies/intro/index',
    '/mb/v5/person/weekly_report/index.shtml',
    '/resources/',
    '/pages/trans-application/family',
    '/pages/content-product/share-sns-index/index',
    'h5/v6/pages/action/deposit/kel-user/index',
  ],
}
