/*
 * Gives the picture addresses for the hot-topic cards. Industry, default and feature pictures are
 * PNG files in one CDN folder, while the rank badge and the tick icon are drawn here as vectors.
 */
import { area, draw, line } from '@/ui/assets/draw'
import { box, circle } from '@/ui/assets/shapes'
import { getDomain } from '@/vrn-api/app/domains'
import { hotChanceIndustryTable } from './industry-table'

const NOT_DRAWN = ['801160', '02171021']

const onCdn = (name: string) => `${getDomain('img_cdn', true)}/resources/hot-chance/${name}.png`

/**
 * Empty for a code that the table lacks or that is listed as not drawn, so that a caller's `||`
 * falls through to its default picture.
 */
export const getIndustryPicture = (code: string) =>
  hotChanceIndustryTable[code] && !NOT_DRAWN.includes(code) ? onCdn(`industry_${code}`) : ''

export const getDefaultPicture = () => onCdn('industry_default')

export const getFeaturePicture = () => onCdn('feature-growth')

export const RANK_BADGE = draw(
  36,
  36,
  18,
  '<linearGradient id="a" x2="1" y2="1"><stop stop-color="#ff9548"/><stop offset="1" stop-color="#ed5454"/></linearGradient>' +
    area('url(#a)', box(0, 0, 18, 18, 5)),
).src

export const FEATURE_ICON = draw(
  32,
  32,
  16,
  area('#f86e21', circle(8, 8, 7)) + line('#fff', 'M5 8.2l2.1 2.1l3.9-4.3'),
).src
