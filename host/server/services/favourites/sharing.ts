// What a shared picture needs: an id, its short link, that link's QR code, and the funds' curves.
import jpeg from 'jpeg-js'
import QRCode from 'qrcode'
import type { Service } from '../../service'
import { toBeijingText } from '../clock'
import { marketTimeAt, momentOf } from '../market/hours'
import { chanceOf } from '../market/prices'
import { estimateAt } from './figures'
import { FAVOURITES, ITEMS, OK } from './index'
import { findProduct } from './products'

const SHORT_LINK =
  '/fbp/act/v1/rivo.com.kelmora.quarn.fucomm.mapping.ao.facade.fucomm_mapping_ao_service.to_short_v2'
const QR_CODE =
  '/fbp/fund/v1/rivo.com.kelmora.quarn.fuapl.app.aggregate.ao.facade.FuaplAppAggregateAoService.GenShareQrCode'

const EMPTY = { retcode: '61620400', retmsg: '参数不能为空' }

/** A JPEG's blocks are as large as this, so every module stays sharp. */
const MODULE = 8
/** In modules. */
const MARGIN = 1

/** The same for the same text. */
const idOf = (text: string) => chanceOf(text).toString(36).slice(2, 9)

/**
 * Starts from an all-white RGBA buffer, four bytes a pixel, and paints only the dark modules. The
 * smallest code, 21 modules wide, gives (21 + 2) * 8 = 184 pixels a side.
 */
function drawQrCode(text: string) {
  const { modules } = QRCode.create(text, { errorCorrectionLevel: 'L' })
  const width = (modules.size + 2 * MARGIN) * MODULE
  const data = Buffer.alloc(width * width * 4, 0xff)
  for (let y = 0; y < modules.size * MODULE; y++) {
    for (let column = 0; column < modules.size; column++) {
      if (!modules.get(Math.floor(y / MODULE), column)) continue
      // Counts pixels, not bytes. Each pass paints one pixel row of a module, eight pixels or 32
      // bytes, so eight passes over y fill its square.
      const start = (y + MARGIN * MODULE) * width + (column + MARGIN) * MODULE
      // A JPEG has no alpha.
      data.fill(0, start * 4, (start + MODULE) * 4)
    }
  }
  return jpeg.encode({ data, width, height: width }, 90).data
}

/**
 * The = signs that pad base64 are left after the replacements, and encodeURIComponent escapes
 * them.
 */
const toUrlSafe = (image: Buffer) =>
  encodeURIComponent(image.toString('base64').replaceAll('+', '-').replaceAll('/', '_'))

/** A point a minute, up to now. */
function estimatesOf(code: string, now: number) {
  const product = findProduct(code)
  // An unknown code, an index and a fund still being issued have no rate, so they get an empty
  // curve.
  if (product?.rate === undefined) return []
  const { day, minutes } = marketTimeAt(now)
  // At 10:00 the market has traded 30 minutes, which gives points from 09:31 to 10:00. Point 121
  // falls on 13:01, since momentOf skips the lunch break.
  return Array.from({ length: Math.floor(minutes) }, (_, past) => {
    const time = { day, minutes: past + 1 }
    // Digits only, from the year to the minute, without the seconds.
    const estimate_time = toBeijingText(momentOf(time)).replace(/\D/g, '').slice(0, 12)
    return { ...estimateAt(product, time), estimate_time }
  })
}

export const sharing: Record<string, Service> = {
  [`${FAVOURITES}genShareList`]: ({ item_list, type }) =>
    item_list?.length ? { ...OK, share_id: idOf(JSON.stringify([item_list, type])) } : EMPTY,

  [SHORT_LINK]: ({ text_value }) =>
    text_value ? { ...OK, short_link: `https://s.example.com/${idOf(text_value)}` } : EMPTY,

  [QR_CODE]: ({ link_url }) =>
    link_url ? { ...OK, qrcode_image: toUrlSafe(drawQrCode(link_url)) } : EMPTY,

  [`${ITEMS}QueryFundEstimate`]: ({ fund_code }, _request, { now }) => ({
    ...OK,
    fund_estimate: estimatesOf(fund_code, now()),
  }),
}
