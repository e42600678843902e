/*
 * Builds the colour rules of the button themes as CSS text and appends them to the renderer's
 * styles once, when the module is first imported. The table maps a theme to suffixes of its
 * selector, and each suffix to a function that takes the finished selector and returns its rules.
 */
import { appendCSS } from '../../theme'
import { SUB_AT_NIGHT } from '../../theme/palette'

const BLUE = '#2470eb'
/**
 * Must be spelled exactly like the key in SUB_AT_NIGHT, case included, since the night rules at
 * the end look their colour up by this string.
 */
const BROWN = '#834E21'
const WHITE = '#fff'
const NONE = 'transparent'

/** The border shows on outlined buttons only. */
const look =
  (ground: string, text: string, border = NONE) =>
  (button: string) =>
    `${button} { background-color: ${ground}; border-color: ${border} }` + ink(button, text)

const ink = (button: string, colour: string) =>
  `${button} .ui-btn__label, ${button} .ui-btn__sub { color: ${colour} }`

const secondary = { '': look(WHITE, BLUE, `${BLUE}33`), '.ui-btn-ghost': look(NONE, WHITE, WHITE) }

/**
 * An active chip appends two hex digits of alpha to its accent: chip('#e3a163') gives the ground
 * '#e3a1630d', about 5% opaque. Its text takes the accent too unless another colour is passed.
 */
const chip = (accent: string, text = accent) => ({
  '': look(NONE, '#000000a6', '#0000001a'),
  '.active': look(`${accent}0d`, text),
  '.active .ui-btn_chip_icon': (mark: string) =>
    `${mark} { display: flex; background-color: ${accent} }`,
})

/** What each theme looks like, and what states make of that. */
const THEMES: Record<string, Record<string, (selector: string) => string>> = {
  main: { '': look(BLUE, WHITE), '.ui-btn-ghost': look(WHITE, '#2064d3') },
  metalgold: { '': look(WHITE, BROWN) },
  'column-main': { '': look('#edf5ff', BLUE) },
  sub: secondary,
  'column-sub': secondary,
  chip: chip(BLUE),
  'chip-gold': chip('#e3a163'),
  'chip-metalgold': chip('#b17237', BROWN),
  tab: { '': chip(BLUE)[''], '.active': look(WHITE, BLUE) },
}

appendCSS([
  // First, so that ghost buttons keep their border.
  `.dark .ui-btn-sub, .dark .ui-btn-column-sub { border-color: ${BLUE}80 }`,
  ...Object.entries(THEMES).flatMap(([theme, states]) =>
    Object.entries(states).map(([state, rulesFor]) => rulesFor(`.ui-btn-${theme}${state}`)),
  ),
  ink('.dark .ui-btn-metalgold', SUB_AT_NIGHT[BROWN]!),
  ink('.dark .ui-btn-chip-metalgold.active', SUB_AT_NIGHT[BROWN]!),
])
