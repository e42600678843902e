/** The icon font's glyphs in the order of their characters. */
export const GLYPH_NAMES = [
  'info notice-close insure-waiting insure-warning insure-shengxiao insure-shixiao edit play',
  'menu success city answer print discount navi map bulb alike phone shop plan location share',
  'high bulletin briefcase cart bag close redbag yaxle topic change manager calc add accelerate',
  'loading reduce minus trophy trade home advanced warning coffee coupon gift link alarm comment',
  'money wallet purse list all calendar scan filter clear delete rise setup sound time star',
  'profit cellphone refresh search locking discuss plus notice pic file steady question mine',
  'like fall camera eyeclose eyeopen meter bank card email balance stop yes chart to-top forward',
  'self line-self-on fill-fof fill-help fill-insurance fill-assure fill-czfen fill-trade',
  'fill-trade2 fill-profit fill-like fill-plan fill-share fill-high fill-more fill-salary',
  'fill-intro fill-stock fill-stock-fund fill-housekeeper fill-loan fill-credit fund-recom',
  'fill-phone fill-safecard fill-gold fill-gold-pack fill-mix fill-hb fill-fund fill-calc',
  'fill-accelerate fill-trophy fill-manager fill-coupon fill-course fill-gift fill-vrn',
  'fill-other-fund fill-dream-plan fill-simulate-invest fill-collect fill-rank fill-family-acc',
  'fill-global-cfg fill-brokerage fill-hot fill-task fill-calendar fill-life fill-birthday',
  'fill-profit-detail fill-discuss fill-privilege fill-notice fill-together fill-steady',
  'fill-camera2 fill-camera fill-nuvik fill-new-fund fill-pension fill-bank fill-balance',
  'fill-alarm fill-onway fill-bond fill-diagnosis fill-knowledge fill-live fill-etf',
  'fill-smart-buy fill-turnover fill-logo-out fill-assets-prove fill-news fill-chosen fill-union',
  'more triangle-up triangle-down status-success status-wait status-warning fill-clear arrow-up',
  'arrow-down arrow-right back arrow-right-bold arrow-down-bold arrow-up-bold up down',
  'fill-question check feedback-success feedback-warning fill-feedback-wait',
  'fill-feedback-warning fill-feedback-success fill-feedback-info self-on check-on pk arrow-more',
  'fill-star',
].flatMap((line) => line.split(' '))

/**
 * A name's character is this code point plus the name's index in the list: "info" at 0 gets
 * U+E900, "play" at 7 gets U+E907, and "menu", which opens the second line, gets U+E908. The
 * position is the only link between a name and its drawing, so a name inserted, removed or moved
 * shifts the glyphs of those after it; new ones belong at the end, in step with the font. A
 * doubled blank in a line would count as an empty name and shift them as well. The range is one
 * Unicode keeps for private use, so ordinary text doesn't collide with it.
 */
const FIRST_CHARACTER = 0xe900

/** The character of the icon font that draws each name. */
export const ICON_GLYPHS = new Map(
  GLYPH_NAMES.map((name, index) => [name, String.fromCodePoint(FIRST_CHARACTER + index)]),
)
