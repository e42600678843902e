/*
 * Draws the weather pictures and the row arrow once, when the module loads. The keys of `WEATHER`
 * are words that rows.ts gives out.
 */
import { area, draw, line, PALE, rowArrow } from '@/ui/assets/draw'
import { circle } from '@/ui/assets/shapes'

const weather = (markup: string) => draw(48, 48, 24, markup).src

/**
 * `bottom` is the height of the flat underside: 18.5 for a cloud alone, 15.5 to leave room for
 * rain that starts at 18.
 */
const cloud = (colour: string, bottom: number) =>
  area(colour, `M7 ${bottom}a4 4 0 0 1-.6-7.95a5.5 5.5 0 0 1 10.7-.95a4.45 4.45 0 0 1-.1 8.9z`)

/** The other kinds of weather have no picture. */
export const WEATHER: Record<string, string | undefined> = {
  sunny: weather(
    area('#ff9d2e', circle(12, 12, 4.8)) +
      line(
        '#ffb657',
        'M12 3v1.6M12 19.4v1.6M3 12h1.6M19.4 12h1.6M5.6 5.6l1.2 1.2M17.2 17.2l1.2 1.2M5.6 18.4l1.2-1.2M17.2 6.8l1.2-1.2',
      ),
  ),
  overcast: weather(cloud('#aab6c8', 18.5)),
  rainy: weather(
    cloud('#7ca9f3', 15.5) + line('#7ca9f3', 'M8.5 18l-1 2.5M12.5 18l-1 2.5M16.5 18l-1 2.5'),
  ),
  rest: weather(area('#b9c2d6', 'M19.5 14.5a8 8 0 1 1-10-10a7 7 0 0 0 10 10z')),
}

export const ARROW = rowArrow(PALE).src
