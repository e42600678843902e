import { toRecords } from '@/vrn-api/utils/records'
import { BACKGROUND, GRADIENT_STOP, LINE, TEXT, type Shade } from './palette'

type NightColours = ReadonlyMap<unknown, number>

const nightColours = (...tables: Record<string, Shade>[]): NightColours =>
  new Map(
    tables
      .flatMap((table) => Object.values(table))
      .flatMap(([day, night]) => (night === undefined ? [] : [[day, night]])),
  )

/** For each property what becomes of the colours of the day. */
const NIGHT_COLOR_MAP = Object.entries({
  color: nightColours(TEXT),
  backgroundColor: nightColours(BACKGROUND),
  borderColor: nightColours(LINE),
  borderBottomColor: nightColours(LINE),
})

const STOPS = nightColours(GRADIENT_STOP, BACKGROUND)

/** On Android the previous generation has colours with a sign. */
const unsigned = (colour: unknown) => (typeof colour === 'number' ? colour >>> 0 : colour)

const toNight = (stop: { color: number }) => ({
  ...stop,
  color: STOPS.get(unsigned(stop.color)) ?? stop.color,
})

/** Gives a native style the colours of the night. Colours that the palette doesn't know stay. */
export function switchTheme(style: Record<string, any>) {
  for (const [property, colours] of NIGHT_COLOR_MAP) {
    const night = colours.get(unsigned(style[property]))
    if (night !== undefined) style[property] = night
  }
  if (!style.linearGradient) return
  // Servers write styles too, and what throws here keeps all views of a render from the host.
  const stops = toRecords<{ color: number }>(style.linearGradient.colorStopList)
  // The gradient itself belongs to a rule or an element, which keep the day.
  style.linearGradient = { ...style.linearGradient, colorStopList: stops.map(toNight) }
}
