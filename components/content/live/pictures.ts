/*
 * Gives the live cards their images: addresses of icons on the image host, and small pictures
 * drawn in code. The drawings are made once, when the module loads, and share shapes such as the
 * play triangle, while an icon's address is put together at each call, with the host looked up
 * then.
 */
import { area, draw } from '@/ui/assets/draw'
import { box, circle } from '@/ui/assets/shapes'
import { getDomain } from '@/vrn-api/app/domains'

const ICONS = {
  live: '202208/aaabf3aaa9fb7093fee1313dc26a0296',
  notice: '202208/b694b3977c38aaccd97fb3b3ba0bfd52_mini',
  playback: '202208/641cd6247876eaa2e592070d960ac683_mini',
  over: '202208/9d993253f2038ebec0c1117f4a495089_mini',
  like: '202205/7367c233cfd3bb23cc5df4c459068499_mini',
}

export const getIcon = (name: keyof typeof ICONS) =>
  `${getDomain('img_cdn', true)}/resources/vtools/img/${ICONS[name]}.png`

/** A tint, so that the titles can be read on it by day and at night. */
export const CARD_GROUND = draw(
  614,
  296,
  614,
  area('#2470eb1c', 'M0 0h614v296h-614z') +
    area('#2470eb14', circle(500, 230, 210)) +
    area('#2470eb14', circle(500, 230, 140)),
).src

/**
 * It spans 15.5 to 32.5 in height, so its middle is 24, the centre of the button's circle. The
 * default picture moves it down by 28, to 52.
 */
const PLAY = 'M19.5 15.5l13 8.5l-13 8.5z'

/** For a broadcast without a picture: a screen. */
export const DEFAULT_PICTURE = draw(
  296,
  296,
  96,
  area('#2470eb', box(22, 32, 56, 40, 6)) +
    area('#7ca9f3', box(38, 76, 24, 4, 2)) +
    `<g transform="translate(25 28)">${area('#fff', PLAY)}</g>`,
).src

export const PLAY_BUTTON = draw(
  80,
  80,
  48,
  area('#00000066', circle(24, 24, 24)) + area('#fff', PLAY),
).src

const HEART = 'M12 21c-6-4-10-7.5-10-12a5.3 5.3 0 0 1 10-2.4a5.3 5.3 0 0 1 10 2.4c0 4.5-4 8-10 12z'

export const HEARTS = ['#ed5454', '#ffa726', '#7ca9f3'].map(
  (colour) => draw(36, 36, 24, area(colour, HEART)).src,
)
