/*
 * Makes a table of SVG pictures from short path strings while the module loads. Entries hand sizes
 * and shapes to `icon` or `draw`, with `line` and `area` giving the paths their colour. `sort`,
 * `label` and `button` do this for icons that differ just in colour, character or inner shape. The
 * value type includes undefined, so code that looks up a type has to deal with one that isn't in
 * the table.
 */
import { area, draw, icon, line, PALE, SLATE, type Picture } from './draw'
import { BELL, BIN, box, circle, CLAPPER, CLOSED_EYE, EYE, LENS, PK, SHARE, TO_TOP } from './shapes'

const BLACK = '#1a1a1a'
const WHITE = '#fff'
/**
 * Marks the active state in `sort` and `filter-active`, and fills one of the badges as well.
 */
const BLUE = '#2470eb'

/**
 * Open at the top: down the left side from 14.5, along the bottom at 20 and up the right side. It
 * can be joined with another path because that one starts with its own absolute `M`, as the arrow
 * of `importasset` does.
 */
const TRAY = 'M4 14.5v4a1.5 1.5 0 0 0 1.5 1.5h13a1.5 1.5 0 0 0 1.5-1.5v-4'
/**
 * The rim runs from 1.5 to 18.5, the sides narrow to a spout between 8 and 12, and `z` closes the
 * last slope. Both filter icons use it, so they keep the same outline when the colour changes.
 */
const FUNNEL = 'M1.5 2h17l-6.5 8v7.5l-4 2.5v-10z'

/**
 * Two triangles mirrored about y = 10: the upper one spans 2 to 8, the lower one 12 to 18. Each
 * takes its own colour, so one arrow can be lit while the other stays pale.
 */
const sort = (up: string, down: string) =>
  draw(14, 20, 14, area(up, 'M7 2l5 6h-10z') + area(down, 'M7 18l5-6h-10z'))

/** A badge of one character. */
const label = (character: string, colour: string) =>
  draw(
    46,
    46,
    23,
    area(colour, box(1.5, 1.5, 20, 20, 5)) +
      `<text x="11.5" y="16" font-size="12.5" text-anchor="middle" fill="#fff">${character}</text>`,
  )

/**
 * The disc spans 0 to 48. Moving the path by 12 puts a shape drawn in 24 units at 12 to 36, which
 * is the middle; a path on another grid would sit off centre.
 */
const button = (path: string) =>
  draw(
    96,
    96,
    48,
    `<circle cx="24" cy="24" r="24" fill="${PALE}" fill-opacity=".18"/>` +
      `<g transform="translate(12 12)">${line(SLATE, path)}</g>`,
  )

/** What `app-icon` shows, by its types. */
export const APP_ICONS: Record<string, Picture | undefined> = {
  navigateBack: draw(22, 38, 11, line(BLACK, 'M9.5 1.5l-8 8l8 8')),
  close: icon(28, SLATE, 'M5 5l14 14M19 5l-14 14'),
  right: draw(28, 52, 14, line(WHITE, 'M2 13.3l3.6 3.4l6.5-7')),
  search: icon(36, SLATE, LENS),
  'search-black': icon(40, BLACK, LENS),
  arrow: draw(16, 28, 8, line(PALE, 'M1.5 1.5l5.5 5.5l-5.5 5.5')),
  landscape: icon(
    36,
    SLATE,
    box(3, 9, 18, 10, 1.5) + 'M18 12.5v3M8 5.5c2.5-1.5 5.5-1.5 8 0M16.3 2.8v2.9h-2.9',
  ),
  pk: icon(36, SLATE, PK),
  'share-black': icon(40, BLACK, SHARE),
  sharePicture: icon(36, SLATE, SHARE),
  more: icon(36, SLATE, 'M5 6.5h14M5 12h14M5 17.5h9'),
  graph: icon(
    36,
    SLATE,
    'M4 4v14.5a1.5 1.5 0 0 0 1.5 1.5h14.5M7.5 10l3.5 2.5l3-4l5.5 3M7.5 16l3-2l4 1.5l5-4',
  ),
  manage: icon(
    36,
    SLATE,
    'M4 6.5h9M4 12h9M4 17.5h9M18 4.5v15M15.8 6.7l2.2-2.2l2.2 2.2M15.8 17.3l2.2 2.2l2.2-2.2',
  ),
  remind: icon(36, SLATE, BELL + CLAPPER),
  importasset: icon(36, SLATE, TRAY + 'M12 3.5v10.5M7.5 10l4.5 4.3l4.5-4.3'),
  importouter: icon(
    36,
    SLATE,
    'M3.5 12h10.5M10 7.5l4.3 4.5l-4.3 4.5M13 4h5.5a1.5 1.5 0 0 1 1.5 1.5v13a1.5 1.5 0 0 1-1.5 1.5h-5.5',
  ),
  filter: draw(20, 22, 20, line(PALE, FUNNEL)),
  'filter-active': draw(20, 22, 20, line(BLUE, FUNNEL)),
  sort: sort(PALE, PALE),
  'sort-up': sort(BLUE, PALE),
  'sort-down': sort(PALE, BLUE),
  'label-icon-yd': label('异', '#e8862e'),
  'label-icon-gz': label('关', BLUE),
  'label-icon-ld': label('亮', '#c2924a'),
  'label-icon-jh': label('机', '#ed5454'),
  'label-icon-xh': label('信', '#43a047'),
  triangle: draw(24, 12, 24, area('#000000cc', 'M0 0h24l-10.5 11a2 2 0 0 1-3 0z')),
  first: icon(32, WHITE, TO_TOP),
  delete: icon(32, WHITE, BIN),
  share: icon(32, WHITE, SHARE),
  'open-eye': icon(32, SLATE, EYE),
  'hide-eye': icon(32, SLATE, CLOSED_EYE),
  'white-close': draw(56, 56, 28, line(WHITE, circle(14, 14, 12) + 'M10 10l8 8M18 10l-8 8')),
  'load-mini': draw(32, 32, 16, line(PALE, 'M8 2a6 6 0 1 1-6 6')),
  subtract: draw(
    72,
    72,
    36,
    line('#ffffff40', circle(18, 18, 16)) + line(WHITE, 'M18 2a16 16 0 0 1 16 16'),
  ),
  'loading-fish': draw(
    28,
    28,
    14,
    area(
      WHITE,
      'M9.8 7c-1.3 2.2-3 3.2-4.9 3.2c-1.7 0-3-1.1-4-3.2c1-2.1 2.3-3.2 4-3.2c1.9 0 3.6 1 4.9 3.2zM9 7l4.2-3v6z',
    ),
  ),
  'network-error': draw(
    260,
    210,
    130,
    `<ellipse cx="65" cy="92" rx="36" ry="3.5" fill="${PALE}" fill-opacity=".2"/>` +
      `<path d="M42 78h46a16 16 0 0 0 3-31.7a25 25 0 0 0-48.2-3.8a18 18 0 0 0-.8 35.5z" fill="${PALE}" fill-opacity=".22" stroke="${PALE}"/>` +
      `<path d="M65 46v14M65 67.5v.1" stroke="${SLATE}" stroke-width="3"/>`,
  ),
  'share-panel': button(SHARE),
  'icon-yaxfeed': button(box(6, 2.8, 12, 18.4) + 'M12 8.5v6M9 11.5h6'),
}
