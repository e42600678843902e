import { BACKGROUND, GRADIENT_STOP, LINE, TEXT, type Shade } from './palette'

type NightColours = ReadonlyMap<unknown, number>

const nightColours = (...tables: Record<string, Shade>[]): NightColours =>
  new Map(
    tables
      .flatMap((table) => Object.values(table))
      .flatMap(([day, night]) => (night === undefined ? [] : [[day, night]])),
  )

const lines = nightColours(LINE)
const stops = nightColours(GRADIENT_STOP, BACKGROUND)

const PROPERTIES = Object.entries({
  color: nightColours(TEXT),
  backgroundColor: nightColours(BACKGROUND),
  borderColor: lines,
  borderTopColor: lines,
  borderRightColor: lines,
  borderBottomColor: lines,
  borderLeftColor: lines,
})

interface Stop {
  color: number
}

/** Gives a native style the colours of the night. Colours that the palette doesn't know stay. */
export function switchTheme(style: Record<string, any>) {
  for (const [property, colours] of PROPERTIES) {
    const night = colours.get(style[property])
    if (night !== undefined) style[property] = night
  }
  const { linearGradient } = style
  if (!linearGradient) return
  const toNight = (stop: Stop) => ({ ...stop, color: stops.get(stop.color) ?? stop.color })
  // The gradient itself belongs to a rule or an element, which keep the day.
  style.linearGradient = {
    ...linearGradient,
    colorStopList: linearGradient.colorStopList.map(toNight),
  }
}
