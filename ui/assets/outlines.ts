// The drawings of the icon font, on a grid of 24 by 24. Names that begin with "fill" are areas with
// their details cut out, the others are lines.

import { BELL, BIN, box, circle, CLAPPER, CLOSED_EYE, EYE, LENS, PK, SHARE, TO_TOP } from './shapes'

/**
 * The parts build on each other, so the field a path is put in decides what can still erase it:
 * `cut` and `hole` take away from what was drawn before them, while `over` stays whole because it
 * comes last. `plan` shows this: `line` draws the board, `hole` clears the area of the clip along
 * with the board's edge beneath it, and `over` draws the clip's outline in the gap. A clip placed
 * in `line` would be exposed to that same `hole`.
 */
export interface Outline {
  /**
   * Strokes along the path, without an area. It doesn't exclude `fill`: `fill-discuss` sets both,
   * one bubble as a line and the other as an area.
   */
  line?: string
  /** Areas, as large as if a line ran around them. */
  fill?: string
  /** Lines taken out of what was drawn so far. */
  cut?: string
  /** Areas taken out of it. */
  hole?: string
  /** Lines over all that. */
  over?: string
  /** Width of the lines. */
  width?: number
}

/** Dots a little thicker than a line, or they look thinner than it. */
const dots = (y: number, ...xs: number[]) =>
  xs.map((x) => `M${x - 0.2} ${y}h.4M${x} ${y - 0.2}v.4`).join('')

/**
 * A five-pointed star as one closed path around `x`, `y`, made of points that alternate between
 * the full radius and 0.48 of it. With the arguments of `STAR` (12, 12.7, 9.4) the path begins
 * `M12.00 3.30L14.65 9.05`, and the final `z` draws the tenth side.
 */
function star(x: number, y: number, r: number) {
  // Five tips and five inner corners. The number has to be even, or two points of the same kind
  // would meet where the path closes.
  const points = Array.from({ length: 10 }, (_, index) => {
    // Even indexes are tips and odd ones inner corners: for a radius of 9.4 the reach is 9.4 and
    // 4.512 in turn.
    const reach = index % 2 ? r * 0.48 : r
    // One step is 36 degrees, so ten steps make exactly one turn.
    const angle = (index * Math.PI) / 5
    // Angle 0 points straight up and the points go round clockwise, since the cosine is subtracted
    // from a y that counts downwards. Index 0 of `STAR` lands on x 12 and y 12.7 - 9.4 = 3.3. Two
    // decimals keep the long fractions of sine and cosine out of the path.
    return `${(x + reach * Math.sin(angle)).toFixed(2)} ${(y - reach * Math.cos(angle)).toFixed(2)}`
  })
  return `M${points.join('L')}z`
}

/**
 * Like the constants below, this begins with an absolute `M`, so pieces can be joined in either
 * order without moving. A lower-case `m` would count from the end of the piece before it. The
 * circle reaches from 3 to 21 both ways, and the signs from `CHECK` to `YUAN` are placed for its
 * centre at 12 12.
 */
const RING = circle(12, 12, 9)
/**
 * Runs from 7.8 12.3 down to 10.7 15.1 and up to 16.2 9.1. `check-on` cuts it out of a box, so it
 * has to fit that as well as the ring. pictures.ts spells out the same path for
 * `feedback-success`, which a change here doesn't reach.
 */
const CHECK = 'M7.8 12.3l2.9 2.8l5.5-6'
const CROSS = 'M9 9l6 6M15 9l-6 6'
const PLUS = 'M12 8v8M8 12h8'
/**
 * `dots` takes y first and then each x, so this dot is at 12 16.4, which is 3.6 below the end of
 * the stem.
 */
const EXCLAMATION = 'M12 7.2v5.6' + dots(16.4, 12)
/**
 * The arc ends at 13.6 11.7 and the curve goes 1.6 back to the left, to 12 14. That puts its end
 * straight above the dot at 12 17; moving the start moves the end too, but not the dot.
 */
const QUESTION = 'M9.4 9.4a2.7 2.7 0 1 1 4.2 2.3c-1 .7-1.6 1.2-1.6 2.3' + dots(17, 12)
/**
 * `EXCLAMATION` turned over: the dot is at 7.7, above a stem from 11.2 to 16.6.
 */
const INFO = 'M12 11.2v5.4' + dots(7.7, 12)
/**
 * The hands meet at 12 12.2, close to the centre of `RING`. `alarm` and `fill-alarm` use shorter
 * hands of their own, as their dial is smaller and centred on y 13.
 */
const HANDS = 'M12 7v5.2l3.4 2'
/**
 * The arms meet at 12 11.7, where the stem starts. It ends at 16.9, below both bars.
 */
const YUAN = 'M8.8 7.4l3.2 4.3l3.2-4.3M12 11.7v5.2M9 12.1h6M9 14.6h6'
const TREND = 'M7.2 15l3.2-3.7l2.7 2.3l3.9-5'
/**
 * The last curve stops at 13 9 and `z` adds the edge up to 13 5. This closes the outline, which
 * `forward` draws as a line and `fill-share` as an area.
 */
const FORWARD = 'M13 5l7.5 6.8l-7.5 6.8v-4c-4.3 0-7.3 1.4-9.3 4.2c.4-5.6 3.8-9.4 9.3-9.8z'

/**
 * Serves as a line in the `insure-` glyphs and as an area in `fill-assure` and `fill-steady`, so a
 * change shows in both kinds. The sides run straight down to y 11.5 and then curve to the point at
 * 12 21.
 */
const SHIELD = 'M12 3l7.5 2.6v5.9c0 4.5-2.9 7.9-7.5 9.5c-4.6-1.6-7.5-5-7.5-9.5v-5.9z'
/**
 * The body spans 3.5 to 20.5 across and 4 to 17 down, with the tip of the tail at 8.8 20.5. Its
 * middle is therefore y 10.5, the height of the dots in `yaxle` and `comment`. The second string
 * goes on with a relative command from where the first one stops, so their order matters.
 */
const BUBBLE =
  'M6 4h12a2.5 2.5 0 0 1 2.5 2.5v8a2.5 2.5 0 0 1-2.5 2.5h-5l-4.2 3.5v-3.5h-2.8' +
  'a2.5 2.5 0 0 1-2.5-2.5v-8a2.5 2.5 0 0 1 2.5-2.5z'
/**
 * The two overlap from 8.5 to 15.5 across and from 8.3 to 13 down. `discuss` clears the front
 * bubble's area out of the back one before it draws the front outline; without that `hole`, the
 * lines of both would cross there.
 */
const BUBBLES = {
  front:
    'M5 3.8h8.5a2 2 0 0 1 2 2v5.2a2 2 0 0 1-2 2h-4.3l-3 2.6v-2.6h-1.2a2 2 0 0 1-2-2v-5.2a2 2 0 0 1 2-2z',
  back: 'M10.5 8.3h8.5a2 2 0 0 1 2 2v5.2a2 2 0 0 1-2 2h-1v2.7l-3.1-2.7h-4.4a2 2 0 0 1-2-2v-5.2a2 2 0 0 1 2-2z',
}
/**
 * The two ends mirror each other in the diagonal where x + y = 24: the start at 8.6 4 answers to
 * 20 15.4, and 10.2 8.5 to 15.5 13.8. A change to one end needs its mirror image at the other.
 */
const HANDSET =
  'M8.6 4h-2.8a1.8 1.8 0 0 0-1.8 2c.7 7.4 6.6 13.3 14 14a1.8 1.8 0 0 0 2-1.8v-2.8l-4.5-1.6' +
  'l-1.8 2.1a13.6 13.6 0 0 1-5.6-5.6l2.1-1.8z'
/**
 * Symmetric about the diagonal where x + y = 24, on which the dot of `discount`, at 16.2 7.8, lies
 * as well.
 */
const TAG =
  'M12.8 3.5h6.2a1.5 1.5 0 0 1 1.5 1.5v6.2a2 2 0 0 1-.6 1.4l-7 7a2 2 0 0 1-2.8 0l-5.7-5.7' +
  'a2 2 0 0 1 0-2.8l7-7a2 2 0 0 1 1.4-.6z'
const GEM = 'M7 4.5h10l4 5l-9 10.5l-9-10.5z'
/**
 * The horizontal line is at y 9.5, where `GEM` is widest. It runs from 3.6 to 20.4 and so stops
 * 0.6 inside both corners, and the point at 12 19 stays one unit above the tip of `GEM`.
 */
const FACETS = 'M3.6 9.5h16.8M8.4 9.5l3.6 9.5l3.6-9.5'
const CASE = box(3.5, 7.5, 17, 12)
/**
 * Starts and ends at y 7.5, on the top edge of `CASE`. It is an open line, so `fill-brokerage`
 * puts it in `over` and fills only the case.
 */
const CASE_HANDLE = 'M8.5 7.5v-2a1.5 1.5 0 0 1 1.5-1.5h4a1.5 1.5 0 0 1 1.5 1.5v2'
const CALCULATOR = box(5, 3.5, 14, 17)
/**
 * A line at the top and two rows of three dots below it, at y 12 and y 16. The first number of
 * each `dots` call is the row's y, the other three are columns.
 */
const KEYS = 'M8.8 7.6h6.4' + dots(12, 8.9, 12, 15.1) + dots(16, 8.9, 12, 15.1)
const BOLT = 'M13.2 3l-8.2 10.8h6.2l-1 7.2l8.8-11.3h-6.6z'
const CUP = 'M7.5 4h9v6.2a4.5 4.5 0 0 1-9 0z'
/**
 * Open lines that start on the sides of `CUP`, at x 7.5 and 16.5. Being separate lets
 * `fill-trophy` fill the cup and still draw these as strokes.
 */
const CUP_HANDLES = 'M7.5 6h-3.5v1.2a3.6 3.6 0 0 0 3.8 3.6M16.5 6h3.5v1.2a3.6 3.6 0 0 1-3.8 3.6'
/**
 * The stem starts at 14.7, the lowest point of `CUP`: its sides end at 10.2 and the half circle
 * below them adds 4.5.
 */
const CUP_FOOT = 'M12 14.7v5.3M8 20.3h8'
const MUG = 'M4.5 9h12.5v6.5a4.5 4.5 0 0 1-4.5 4.5h-3.5a4.5 4.5 0 0 1-4.5-4.5z'
/**
 * The handle leaves and rejoins the right side of `MUG` at x 17. The two short strokes above the
 * rim belong to this constant too, so `fill-life` draws them in `over` along with the handle.
 */
const MUG_HANDLE = 'M17 10.5h1.5a2.5 2.5 0 0 1 0 5h-1.5M8.7 3.5v2.3M12.8 3.5v2.3'
/**
 * The notches are half circles of radius 2.4, so each takes up 4.8 of a side. The path runs
 * clockwise and these arcs have a sweep flag of 0, which bends them inwards; a 1 would turn them
 * into bulges.
 */
const TICKET = 'M3 6h18v3.6a2.4 2.4 0 0 0 0 4.8v3.6h-18v-3.6a2.4 2.4 0 0 0 0-4.8z'
/**
 * Three dashes of 0.8, three units apart from 8.6 to 15.4, which centres them on y 12 like the
 * notches of `TICKET`.
 */
const PERFORATION = 'M14.5 8.6v.8M14.5 11.6v.8M14.5 14.6v.8'
/**
 * Centred one unit below the middle of the grid, so its top is at 5.5 and leaves the upper corners
 * to `ALARM_BELLS`.
 */
const ALARM = circle(12, 13, 7.5)
const ALARM_BELLS = 'M5.6 3.7l-2.8 2.6M18.4 3.7l2.8 2.6'
/**
 * The neck is at y 8, between x 9.2 and 14.8, but has no line across it. `purse` adds that line,
 * and `fill-loan` cuts a slightly longer one out of the area.
 */
const SACK =
  'M9.2 8l-2.2-4h10l-2.2 4c3.4 2 5.2 5 5.2 7.8a4.4 4.4 0 0 1-4.4 4.4h-7.2a4.4 4.4 0 0 1-4.4-4.4' +
  'c0-2.8 1.8-5.8 5.2-7.8z'
/**
 * A smaller form of `YUAN` with a single bar. It starts at y 11 to stay clear of the neck of
 * `SACK`.
 */
const SACK_YUAN = 'M9.8 11l2.2 2.8l2.2-2.8M12 13.8v3.6M10 15.2h4'
const CALENDAR = box(4, 5.5, 16, 15)
/**
 * Both strokes cross the top edge of `CALENDAR` at y 5.5. `fill-calendar` draws them in `over`,
 * after its cut.
 */
const RINGS = 'M8.3 3.5v3.8M15.7 3.5v3.8'
/**
 * In `l.6.6` the second dot begins a new number, so it reads as 0.6 0.6. Those two short lines
 * form the notch at 12 6.7, and `z` draws the lower right side.
 */
const HEART = 'M12 20.2l-7.4-7.3a4.8 4.8 0 0 1 6.8-6.8l.6.6l.6-.6a4.8 4.8 0 0 1 6.8 6.8z'
/**
 * The body is 3.5 to 20.5 wide and 7 to 19.5 high, with the raised part on top reaching 4.5. The
 * lens isn't included: `camera` adds a circle of radius 3.5 as a line, and `fill-camera` cuts one
 * of 3.3.
 */
const CAMERA =
  'M8.2 7l1.5-2.5h4.6l1.5 2.5h2.7a2 2 0 0 1 2 2v8.5a2 2 0 0 1-2 2h-13a2 2 0 0 1-2-2v-8.5a2 2 0 0 1 2-2z'
const GABLE = 'M3.5 9l8.5-5.5l8.5 5.5z'
/**
 * Open strokes, with the ground line at 20.3. `fill-bank` therefore fills only `GABLE` and puts
 * these in `over`.
 */
const COLUMNS = 'M6 12v5M10 12v5M14 12v5M18 12v5M3.5 20.3h17'
/**
 * Spans 3 to 21 and 5.5 to 18.5. The stripes cut out of it in `fill-credit` and `fill-safecard`
 * run from 2 to 22, past both sides, so that they split the area from edge to edge.
 */
const CARD = box(3, 5.5, 18, 13)
const HOUSE = 'M4 10.6l8-7.1l8 7.1v8.4a1.5 1.5 0 0 1-1.5 1.5h-13a1.5 1.5 0 0 1-1.5-1.5z'
const BOARD = box(5, 5, 14, 15.5)
/**
 * Lies across the top edge of `BOARD`, from 3.2 to 6.8. The radius of 1 is needed because the
 * default of 2 takes up 4 units of height, more than the 3.6 there are.
 */
const CLIP = box(9, 3.2, 6, 3.6, 1)
/**
 * Drawn anticlockwise from 14 3.5, hence the sweep flags of 0. The path stops at 18.5 8 and `z`
 * makes the slanted upper right corner; `file` adds the fold to the same two points.
 */
const PAGE = 'M14 3.5h-6.5a2 2 0 0 0-2 2v13a2 2 0 0 0 2 2h9a2 2 0 0 0 2-2v-10.5z'
const HEAD = circle(12, 7.7, 4.1)
/**
 * The highest point is 12 14.2, which leaves a gap of 2.4 below `HEAD`. The `s` command mirrors
 * the control point before it, so both shoulders meet there without a corner.
 */
const SHOULDERS = 'M4.4 20.3c.6-3.9 3.6-6.1 7.6-6.1s7 2.2 7.6 6.1z'
const ANCHOR = circle(12, 5.6, 2) + 'M12 7.6v12.8M8.3 11h7.4M4 13.4c.4 4.2 3.5 7 8 7s7.6-2.8 8-7'
/**
 * Each pan hangs from y 7, at x 5.5 and 18.5, which is on the crossbar of `BEAM`. Moving one of
 * the two constants means moving the other.
 */
const PANS = 'M5.5 7l-3 6.5a3 3 0 0 0 6 0zM18.5 7l-3 6.5a3 3 0 0 0 6 0z'
const BEAM = 'M12 3.7v16.6M8 20.3h8M4 7h16'
/**
 * The centre is below 12 because a star reaches less far down than up: the tips are at 3.3 on top
 * and about 20.3 at the bottom.
 */
const STAR = star(12, 12.7, 9.4)
/** Leaves its lower right corner to a sign. */
const LESSER_STAR = star(11.2, 11.6, 8.6)
/**
 * The room for the sign beside `LESSER_STAR`. As a `hole` it clears the star around 18 17.8, and
 * the sign then goes into `over`. The plus of `self` reaches 3 units from that centre, which
 * leaves 1.9 up to the edge of the hole.
 */
const CORNER = circle(18, 17.8, 4.9)
const THUMB =
  'M8 11l3.6-7.3a2.3 2.3 0 0 1 2.6 2.7l-.7 3.1h4.8a2 2 0 0 1 2 2.4l-1.3 6.5a2.2 2.2 0 0 1-2.2 1.8h-8.8z'
/**
 * The arc of radius 8 takes the long way round, clockwise from 19.9 12.5 to 17.5 6.3. The corner
 * of the arrowhead is at 18 6.7, next to that end.
 */
const ROUND_ARROW = 'M19.9 12.5a8 8 0 1 1-2.4-6.2M18 2.9v3.8h-3.8'

/**
 * A sign cut out of a filled ring. `shown(CHECK)` gives `{ fill: RING, cut: CHECK }`, where
 * `success` joins the same two constants into lines. The sign has to fit inside a radius of 9
 * around 12 12.
 */
const shown = (sign: string): Outline => ({ fill: RING, cut: sign })

/** By glyph name. Those that `u-icon` shows as pictures have none. */
export const OUTLINES: Record<string, string | Outline | undefined> = {
  info: RING + INFO,
  'notice-close': { line: BELL + CLAPPER, cut: 'M5.1 2.9l16 16', over: 'M4 4l16 16' },
  'insure-waiting': SHIELD + 'M12 7.8v4.5l2.9 1.7',
  'insure-warning': SHIELD + 'M12 7.5v4.8' + dots(15.8, 12),
  'insure-shengxiao': SHIELD + 'M8.4 11.9l2.6 2.5l4.7-5.1',
  'insure-shixiao': SHIELD + 'M9.5 9.3l5 5M14.5 9.3l-5 5',
  edit:
    'M4 20l.9-4.3l11.3-11.3a1.9 1.9 0 0 1 2.7 0l.7.7a1.9 1.9 0 0 1 0 2.7l-11.3 11.3z' +
    'M14 6.6l3.4 3.4',
  play: RING + 'M10 8.3l5.7 3.7l-5.7 3.7z',
  menu: 'M4 6.5h16M4 12h16M4 17.5h16',
  success: RING + CHECK,
  city: 'M3 20.3h18M5 20.3v-10.8h6.5M11.5 20.3v-16h7.5v16M15.2 8.2v.1M15.2 12v.1M15.2 15.8v.1M8.2 13.2v.1M8.2 16.6v.1',
  answer: BUBBLE + 'M8 8.8h8M8 12.3h5',
  print:
    'M7 8.5v-5h10v5M7 17h-1.5a2 2 0 0 1-2-2v-4.5a2 2 0 0 1 2-2h13a2 2 0 0 1 2 2v4.5a2 2 0 0 1-2 2h-1.5' +
    'M7 14h10v6.5h-10z',
  discount: TAG + dots(7.8, 16.2) + 'M9.3 14.3l3.4-3.4',
  navi: RING + 'M16 8l-2.5 5.5l-5.5 2.5l2.5-5.5z',
  map: 'M3.5 6.5l5.5-2.5l6 2.5l5.5-2.5v13.5l-5.5 2.5l-6-2.5l-5.5 2.5zM9 4v13.5M15 6.5v13.5',
  bulb: 'M9 17.3v-2.5a6.2 6.2 0 1 1 6 0v2.5zM10 20.5h4',
  alike: circle(9, 12, 6) + circle(15, 12, 6),
  phone: HANDSET,
  shop: 'M4.5 4h15l1.5 5a3 3 0 0 1-6 0a3 3 0 0 1-6 0a3 3 0 0 1-6 0zM5 12.5v7.8h14v-7.8M9.8 20.3v-4.6h4.4v4.6',
  plan: { line: BOARD, hole: CLIP, over: CLIP + 'M8.5 13.3l2.5 2.4l4.5-4.9' },
  location: 'M12 21c4.6-4.6 7-8 7-11a7 7 0 1 0-14 0c0 3 2.4 6.4 7 11z' + circle(12, 10, 2.5),
  share: SHARE,
  high: GEM + FACETS,
  bulletin:
    'M4 9.8v4.4h3.2l9.3 4.5v-13.4l-9.3 4.5zM7.5 14.5l1.2 5.3h2.4l-1-4M19.3 9.8a3.2 3.2 0 0 1 0 4.4',
  briefcase: CASE + CASE_HANDLE + 'M3.5 12.8h17M12 11.8v2',
  cart: 'M2.8 4.5h2.6l2.4 11h10.2l2.2-8h-14.1' + circle(9.2, 19.2, 1) + circle(16.8, 19.2, 1),
  bag: 'M5.5 8h13l1 12.3h-15zM8.5 10.8v-3.3a3.5 3.5 0 0 1 7 0v3.3',
  redbag: {
    line: box(5, 3.5, 14, 17) + 'M5 8.5c4.5 3 9.5 3 14 0',
    hole: circle(12, 11, 2.2),
    over: circle(12, 11, 2.2),
  },
  yaxle: BUBBLE + dots(10.5, 9.3, 14.7),
  topic: BUBBLE + 'M10.7 7l-.9 7M14.2 7l-.9 7M8.5 9.2h7.5M8 11.9h7.5',
  change: 'M4 9h16l-4.8-4.8M20 15h-16l4.8 4.8',
  manager: HEAD + SHOULDERS + 'M9.6 14.5l2.4 2.7l2.4-2.7',
  calc: CALCULATOR + KEYS,
  add: RING + PLUS,
  accelerate: BOLT,
  loading: 'M12 3a9 9 0 1 1-9 9',
  reduce: RING + 'M8 12h8',
  minus: 'M5 12h14',
  trophy: CUP + CUP_HANDLES + CUP_FOOT,
  trade: 'M8 20v-16l-4.3 4.3M16 4v16l4.3-4.3',
  home: HOUSE + 'M9.5 20.3v-5.8h5v5.8',
  advanced: 'M3.5 20.3h4.5v-4h4.5v-4h4.5v-4h3.5M4 11.5l6.8-6.8M6.2 4.2h5v5',
  warning: 'M12 4l9 16h-18z' + 'M12 9.8v4.2' + dots(17, 12),
  coffee: MUG + MUG_HANDLE,
  coupon: TICKET + PERFORATION,
  link:
    'M10 14a4 4 0 0 0 5.7 0l3.1-3.1a4 4 0 0 0-5.7-5.7l-1.2 1.2' +
    'M14 10a4 4 0 0 0-5.7 0l-3.1 3.1a4 4 0 0 0 5.7 5.7l1.2-1.2',
  alarm: ALARM + 'M12 9v4.2l2.7 1.8' + ALARM_BELLS,
  comment: BUBBLE + dots(10.5, 8, 12, 16),
  money: RING + YUAN,
  wallet:
    'M17.5 8v-2.5a1.5 1.5 0 0 0-1.5-1.5h-10.5a2 2 0 0 0 0 4h13.5a1.5 1.5 0 0 1 1.5 1.5v9' +
    'a1.5 1.5 0 0 1-1.5 1.5h-13.5a2 2 0 0 1-2-2v-12M20.5 12h-4a2 2 0 0 0 0 4h4',
  purse: SACK + 'M9.2 8h5.6' + SACK_YUAN,
  list: 'M9 6.5h11M9 12h11M9 17.5h11' + dots(6.5, 4.7) + dots(12, 4.7) + dots(17.5, 4.7),
  all:
    box(4, 4, 6.5, 6.5, 1.5) +
    box(13.5, 4, 6.5, 6.5, 1.5) +
    box(4, 13.5, 6.5, 6.5, 1.5) +
    box(13.5, 13.5, 6.5, 6.5, 1.5),
  calendar: CALENDAR + RINGS + 'M4 10.5h16',
  scan: 'M4 8.5v-3a1.5 1.5 0 0 1 1.5-1.5h3M15.5 4h3a1.5 1.5 0 0 1 1.5 1.5v3M20 15.5v3a1.5 1.5 0 0 1-1.5 1.5h-3M8.5 20h-3a1.5 1.5 0 0 1-1.5-1.5v-3M4 12h16',
  filter: 'M4 4.8h16l-6 7.4v6.3l-4 1.8v-8.1z',
  clear: RING + CROSS,
  delete: BIN,
  rise: 'M3.5 17.5l6-6.5l4 4l7-8M15.5 6.8h5.2v5.2',
  setup: 'M12 3l7.8 4.5v9l-7.8 4.5l-7.8-4.5v-9z' + circle(12, 12, 3.2),
  sound: 'M4 9.5v5h3.5l5 4.3v-13.6l-5 4.3zM16 9a4.2 4.2 0 0 1 0 6M18.6 6.3a8 8 0 0 1 0 11.4',
  time: RING + HANDS,
  star: STAR,
  profit: 'M4 4v14.5a1.5 1.5 0 0 0 1.5 1.5h14.5M8 15l3.4-4l2.8 2.3l4.8-6',
  cellphone: box(6.5, 2.8, 11, 18.4) + 'M10.8 18h2.4',
  refresh: ROUND_ARROW,
  search: LENS,
  locking: box(5, 10.5, 14, 10) + 'M8 10.5v-3a4 4 0 0 1 8 0v3M12 14.5v2',
  discuss: { line: BUBBLES.back, hole: BUBBLES.front, over: BUBBLES.front },
  plus: 'M12 5v14M5 12h14',
  notice: BELL + CLAPPER,
  pic: box(3.5, 4.5, 17, 15) + circle(8.5, 9.3, 1.4) + 'M3.8 17l4.7-4l3.5 3l4.3-4.5l4 3.8',
  file: PAGE + 'M14 3.5v4.5h4.5M9 12.5h6M9 16h6',
  steady: ANCHOR,
  question: RING + QUESTION,
  mine: HEAD + SHOULDERS,
  like: HEART,
  fall: 'M3.5 6.5l6 6.5l4-4l7 8M15.5 17.2h5.2v-5.2',
  camera: CAMERA + circle(12, 13, 3.5),
  eyeclose: CLOSED_EYE,
  eyeopen: EYE,
  meter: 'M5.3 18.7a9 9 0 1 1 13.4 0' + circle(12, 14, 1.5) + 'M13.2 12.8l3.3-3.6',
  bank: GABLE + COLUMNS,
  card: CARD + 'M3 10h18M6.5 14.5h4',
  email: CARD + 'M3.7 7l8.3 6.3l8.3-6.3',
  balance: BEAM + PANS,
  stop: RING + 'M5.7 5.7l12.6 12.6',
  chart: 'M4 20.3h16M6.5 16.5v-4.5M12 16.5v-11.5M17.5 16.5v-7.5',
  'to-top': TO_TOP,
  forward: FORWARD,
  self: { line: LESSER_STAR, hole: CORNER, over: 'M18 14.8v6M15 17.8h6' },
  'line-self-on': { line: LESSER_STAR, hole: CORNER, over: 'M15 17.9l2.2 2.1l4-4.4' },

  'fill-fof': {
    fill: 'M12 3.5l8.5 4l-8.5 4l-8.5-4z',
    over: 'M3.5 12l8.5 4l8.5-4M3.5 16.3l8.5 4l8.5-4',
  },
  'fill-help': {
    fill: RING,
    hole: circle(12, 12, 3),
    cut: 'M5 5l5 5M19 5l-5 5M5 19l5-5M19 19l-5-5',
  },
  'fill-insurance': { fill: 'M3 12.5a9 9 0 0 1 18 0z', over: 'M12 3v-.5M12 12.5v6a2 2 0 0 1-4 0' },
  'fill-assure': { fill: SHIELD, cut: 'M8.4 11.9l2.6 2.5l4.7-5.1' },
  'fill-czfen': shown('M12 16.8v-9M8 11.5l4-4l4 4'),
  'fill-trade': shown('M7 10h10l-3-3M17 14h-10l3 3'),
  'fill-trade2': { fill: box(3.5, 3.5, 17, 17, 4), cut: 'M9.5 17v-10l-2.7 2.7M14.5 7v10l2.7-2.7' },
  'fill-profit': { fill: box(3.5, 3.5, 17, 17, 4), cut: TREND },
  'fill-like': { fill: HEART },
  'fill-plan': { fill: BOARD + CLIP, cut: 'M9.5 7.6h5M8.5 13.8l2.5 2.4l4.5-4.9' },
  'fill-share': { fill: FORWARD },
  'fill-high': { fill: GEM, cut: FACETS },
  'fill-more': shown(dots(12, 7.8, 12, 16.2)),
  'fill-salary': { fill: box(3, 6, 18, 12), hole: circle(12, 12, 2.7), cut: dots(12, 6.3, 17.7) },
  'fill-intro': { fill: PAGE, cut: 'M9 9h3M9 12.5h6M9 16h6' },
  'fill-stock': {
    fill: box(4, 8, 3.5, 8, 1) + box(10.2, 6, 3.5, 8, 1) + box(16.5, 9, 3.5, 7, 1),
    over: 'M5.8 5v14M12 3.5v14M18.2 6.5v13',
  },
  'fill-stock-fund': {
    fill: box(3.5, 3.5, 17, 17, 4),
    cut: 'M8 7.5v9M12 10v7M16 7v7M7 11h2v2.5h-2zM15 9h2v2.5h-2z',
  },
  'fill-housekeeper': { fill: 'M4 16a8 8 0 0 1 16 0z', over: 'M3 19.8h18M12 8v-3M10.5 4.8h3' },
  'fill-loan': { fill: SACK, cut: 'M8.5 8.3h7' + SACK_YUAN },
  'fill-credit': { fill: CARD, cut: 'M2 10h20M6.5 14.5h4' },
  'fund-recom': THUMB + 'M4 11v9',
  'fill-phone': { fill: HANDSET },
  'fill-safecard': { fill: CARD, cut: 'M2 9.5h20M13 14l1.8 1.7l3-3.2' },
  'fill-gold': { fill: 'M9.5 5h5l1.7 5h-8.4zM5.2 14h4.6l1.5 5h-7.6zM14.2 14h4.6l1.5 5h-7.6z' },
  'fill-gold-pack': {
    fill: 'M5.5 8h13l1 12.3h-15z',
    cut: 'M10 12.5h4l1.3 4h-6.6z',
    over: 'M8.5 8v-.5a3.5 3.5 0 0 1 7 0v.5',
  },
  'fill-mix': { fill: RING, cut: 'M12 2v10l8 6M12 12l-9.5 2' },
  'fill-hb': shown(YUAN),
  'fill-fund': {
    fill: box(4, 12.5, 3.5, 7.5, 1) + box(10.2, 8.5, 3.5, 11.5, 1) + box(16.5, 4, 3.5, 16, 1),
  },
  'fill-calc': { fill: CALCULATOR, cut: KEYS },
  'fill-accelerate': { fill: BOLT },
  'fill-trophy': { fill: CUP, over: CUP_HANDLES + CUP_FOOT },
  'fill-manager': { fill: HEAD + SHOULDERS, cut: 'M9.5 13.8l2.5 3.2l2.5-3.2M12 17v4' },
  'fill-coupon': { fill: TICKET, cut: PERFORATION },
  'fill-course': {
    fill: 'M12 4.5l9.5 4.5l-9.5 4.5l-9.5-4.5z',
    over: 'M6 13v4c1.8 1.6 3.8 2.4 6 2.4s4.2-.8 6-2.4v-4M21.3 9.5v5.5',
  },
  'fill-gift': {
    fill: box(3.5, 7.5, 17, 4, 1) + 'M5 14h14v6.5h-14z',
    cut: 'M12 7v14',
    over: 'M12 7.5c-2-4-6-4.3-5.5-1.5c.2 1.2 2 1.5 5.5 1.5c3.5 0 5.3-.3 5.5-1.5c.5-2.8-3.5-2.5-5.5 1.5z',
  },
  'fill-vrn': shown('M8 8.3l4 7.7l4-7.7'),
  'fill-other-fund': {
    fill: box(9, 9, 11.5, 11.5, 2.5),
    over: 'M5.5 14.5h-.5a1.5 1.5 0 0 1-1.5-1.5v-8a1.5 1.5 0 0 1 1.5-1.5h8a1.5 1.5 0 0 1 1.5 1.5v.5',
  },
  'fill-dream-plan': {
    fill: 'M20 14.8a8.6 8.6 0 1 1-10.8-10.8a7.2 7.2 0 0 0 10.8 10.8z',
    over: 'M17.5 3.5v4M15.5 5.5h4',
  },
  'fill-simulate-invest': {
    fill: box(3, 4, 18, 12),
    cut: 'M7 12.3l3-3.2l2.7 2l4-4',
    over: 'M12 16.5v3.5M8 20.3h8',
  },
  'fill-collect': { fill: 'M6.5 3.8h11v16.5l-5.5-4l-5.5 4z' },
  'fill-rank': {
    fill: box(9, 5, 6, 15, 1) + box(3, 11, 4, 9, 1) + box(17, 13.5, 4, 6.5, 1),
    cut: 'M11 9.3l1.3-1v4.7',
  },
  'fill-family-acc': {
    fill: HOUSE,
    cut: 'M12 17l-2.9-2.8a1.9 1.9 0 0 1 2.7-2.7l.2.2l.2-.2a1.9 1.9 0 0 1 2.7 2.7z',
  },
  'fill-global-cfg': {
    fill: RING,
    cut: 'M2.5 12h19M12 2.5c-5.3 5.7-5.3 13.3 0 19c5.3-5.7 5.3-13.3 0-19z',
  },
  'fill-brokerage': { fill: CASE, cut: 'M2.5 13h7.5M14 13h7.5M12 12v2', over: CASE_HANDLE },
  'fill-hot': {
    fill: 'M12.5 3c.5 3.5 6.5 5.8 6.5 11a7 7 0 0 1-14 0c0-2.7 1.3-4.5 2.8-5.8c.2 1.5.7 2.3 1.7 2.8c-.3-3.3.8-6 3-8z',
    cut: 'M12 13c-1.3 1.3-2 2.2-2 3.4a2 2 0 0 0 4 0c0-1.2-.7-2.1-2-3.4z',
  },
  'fill-task': {
    fill: box(4, 3.5, 16, 17),
    cut: 'M7.5 8.5l1.2 1.2l2-2.3M13.5 8.8h3M7.5 14.8l1.2 1.2l2-2.3M13.5 15h3',
  },
  'fill-calendar': { fill: CALENDAR, cut: 'M3 10.5h18', over: RINGS },
  'fill-life': { fill: MUG, over: MUG_HANDLE },
  'fill-birthday': {
    fill: 'M4 13a2 2 0 0 1 2-2h12a2 2 0 0 1 2 2v7h-16z',
    cut: 'M3 15.5c1.5 1.5 3 1.5 4.5 0s3-1.5 4.5 0s3 1.5 4.5 0s3-1.5 4.5 0',
    over: 'M8 7.5v3M12 7.5v3M16 7.5v3M8 4.5v.1M12 4.5v.1M16 4.5v.1',
  },
  'fill-profit-detail': { fill: PAGE, cut: 'M8.5 15.5l2.4-2.8l2.2 1.7l2.7-3.4M9 8h2.5' },
  'fill-discuss': { line: BUBBLES.back, fill: BUBBLES.front },
  'fill-privilege': { fill: 'M3.5 7.5l4.5 3.5l4-6l4 6l4.5-3.5l-1.7 9h-13.6z', over: 'M5.5 20h13' },
  'fill-notice': { fill: BELL, over: CLAPPER },
  'fill-together': {
    fill: circle(8.5, 8, 3.3) + 'M2.8 19c.4-3.4 2.7-5.2 5.7-5.2s5.3 1.8 5.7 5.2z',
    over: 'M15.5 4.9a3.3 3.3 0 0 1 0 6.2M17 14.2c2.3.5 3.9 2.2 4.2 4.8',
  },
  'fill-steady': {
    fill: SHIELD,
    cut: 'M12 8.5v8M9.8 10.8h4.4M8 13.3c.3 2 1.9 3.2 4 3.2s3.7-1.2 4-3.2' + dots(7.3, 12),
  },
  'fill-camera2': { fill: box(3, 6.5, 12, 11) + 'M17.8 10.5l3.2-2v7l-3.2-2z' },
  'fill-camera': { fill: CAMERA, cut: circle(12, 13, 3.3) },
  'fill-nuvik': shown('M9 15.8v-7.6l6 7.6v-7.6'),
  'fill-new-fund': {
    fill: circle(11, 13, 7.5),
    hole: 'M11 13v-9h9v9z',
    over: 'M14.5 3.5a7 7 0 0 1 6 6h-6z',
  },
  'fill-pension': {
    fill: 'M7 4h10v3.5l-4 4.5l4 4.5v3.5h-10v-3.5l4-4.5l-4-4.5z',
    over: 'M5.5 3.8h13M5.5 20.2h13',
  },
  'fill-bank': { fill: GABLE, over: COLUMNS },
  'fill-balance': { fill: PANS, over: BEAM },
  'fill-alarm': { fill: ALARM, cut: 'M12 9v4.2l2.7 1.8', over: ALARM_BELLS },
  'fill-onway': { fill: 'M20.5 3.5l-5 17l-4-7.5l-8-3.5z', cut: 'M11.5 13l4-4.3' },
  'fill-bond': {
    fill: box(3.5, 4, 17, 12.5),
    cut: 'M7 8h6M7 11.5h3',
    hole: circle(16, 14.8, 3.8),
    over: circle(16, 14.8, 2.2) + 'M14.5 17l-.5 4l2-1.2l2 1.2l-.5-4',
  },
  'fill-diagnosis': { fill: HEART, cut: 'M2 12h6l1.8-3l2.8 6l1.8-3h7.6' },
  'fill-knowledge': {
    fill: 'M11 6.5c-2-1.5-4.5-2-7.5-2v13c3 0 5.5.5 7.5 2zM13 6.5c2-1.5 4.5-2 7.5-2v13c-3 0-5.5.5-7.5 2z',
  },
  'fill-live': {
    fill: box(3, 7, 18, 13),
    cut: 'M10.3 10.7l4.7 2.8l-4.7 2.8z',
    over: 'M8 3.5l4 3.5l4-3.5',
  },
  'fill-etf': {
    fill: box(2.5, 5.5, 19, 13, 3),
    cut: 'M8.5 9.3h-3v5.4h3M5.5 12h2.5M10.7 9.3h3.6M12.5 9.3v5.4M19 9.3h-2.7v5.4M16.3 12h2.3',
  },
  'fill-smart-buy': {
    fill: box(4, 8, 16, 12, 3),
    cut: 'M9 12.5v1.5M15 12.5v1.5M10 17h4',
    over: 'M12 8v-3.5M2.5 13v2.5M21.5 13v2.5',
  },
  'fill-turnover': shown(
    'M16.6 11a4.8 4.8 0 0 0-8.6-1.8M7.4 13a4.8 4.8 0 0 0 8.6 1.8M8 6.8v2.6h2.6M16 17.2v-2.6h-2.6',
  ),
  'fill-logo-out': { fill: box(3.5, 3.5, 9, 17), over: 'M16 12h5.5M18.8 9.2l2.8 2.8l-2.8 2.8' },
  'fill-assets-prove': { fill: PAGE, cut: 'M8.7 12.8l2.4 2.3l4.2-4.6' },
  'fill-news': {
    fill: 'M3.5 4.5h13v13.5a2 2 0 0 0 2 2h-13a2 2 0 0 1-2-2z',
    cut: 'M7 8.5h6M7 12h6M7 15.5h3.5',
    over: 'M18.5 20a2 2 0 0 0 2-2v-9h-2',
  },
  'fill-chosen': { fill: RING, hole: star(12, 12.3, 5.3) },
  'fill-union': { fill: circle(9, 12, 6), over: circle(15, 12, 6), cut: circle(15, 12, 6) },

  more: { fill: circle(5.5, 12, 0.8) + circle(12, 12, 0.8) + circle(18.5, 12, 0.8) },
  'triangle-up': { fill: 'M12 8.5l5.5 7h-11z' },
  'triangle-down': { fill: 'M12 15.5l5.5-7h-11z' },
  'status-success': shown(CHECK),
  'status-wait': shown(HANDS),
  'status-warning': shown(EXCLAMATION),
  'fill-clear': shown(CROSS),
  'arrow-up': 'M5 15.5l7-7l7 7',
  'arrow-down': 'M5 8.5l7 7l7-7',
  back: 'M15.5 4.5l-7.5 7.5l7.5 7.5',
  'arrow-right-bold': { line: 'M9 5l7 7l-7 7', width: 2.5 },
  'arrow-down-bold': { line: 'M5 8.5l7 7l7-7', width: 2.5 },
  'arrow-up-bold': { line: 'M5 15.5l7-7l7 7', width: 2.5 },
  up: 'M12 20v-16M5.5 10.5l6.5-6.5l6.5 6.5',
  down: 'M12 4v16M5.5 13.5l6.5 6.5l6.5-6.5',
  'fill-question': shown(QUESTION),
  check: 'M4.5 12.5l5 5l10-11',
  'fill-feedback-wait': shown(HANDS),
  'fill-feedback-warning': shown(EXCLAMATION),
  'fill-feedback-success': shown(CHECK),
  'fill-feedback-info': shown(INFO),
  'self-on': { fill: LESSER_STAR, hole: CORNER, over: 'M15 17.9l2.2 2.1l4-4.4' },
  'check-on': { fill: box(4, 4, 16, 16, 3), cut: CHECK },
  pk: PK,
  'arrow-more': 'M5.5 5.5l6.5 6.5l-6.5 6.5M12.5 5.5l6.5 6.5l-6.5 6.5',
  'fill-star': { fill: STAR },
}
