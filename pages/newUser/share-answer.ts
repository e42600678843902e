import { getDomain } from '@/vrn-api/app/domains'
import { clickQvs } from '@/vrn-api/app/reports/clicks'

const PICTURE = '/resources/vtools/img/202201/adec98c2e7891f4d1d5fe1104a3b52ad.jpg'

/** What a mini program shows of the page when somebody shares it. */
export function onShareAppMessage() {
  clickQvs('public.xcx.share_all', { evt: 'brow', v1: '/pages/index/newuser_index' })
  return {
    title: 'Kelmora Varnelo，理财更安心',
    path: '/pages/webview/index?from=xcx_vrn_share',
    imageUrl: getDomain('vrn_img_cdn', { withProtocol: true }) + PICTURE,
    success: console.log,
    fail: console.log,
  }
}
