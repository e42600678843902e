/*
 * Maps a red dot type to the badge that an entry with such news shows. Two kinds carry a drawn
 * bubble as their picture, while the plain dot has a name alone. A type without an entry here gets
 * undefined from the map, which means no badge.
 */
import { area, draw, line } from '@/ui/assets/draw'
import { RedDotType } from '@/vrn-models/whats-new'

/** White letters in a bubble that points down to the left, at its entry. */
const bubble = (colour: string, letters: string) =>
  draw(
    70,
    32,
    35,
    area(colour, 'M9 1h17a7 7 0 0 1 0 14h-23a1 1 0 0 1-1-1v-6a7 7 0 0 1 7-7z') +
      `<g stroke-width="1.3">${line('#fff', letters)}</g>`,
  ).src

export interface Badge {
  name: string
  picture?: string
}

/**
 * It has no picture, so whoever draws a badge must cope with `picture` being undefined.
 */
export const DOT: Badge = { name: 'red-dot' }

export const BADGES = new Map<number, Badge>([
  [RedDotType.TYPE_DOT, DOT],
  [
    RedDotType.TYPE_NEW,
    {
      name: 'red-new',
      picture: bubble(
        '#ed5454',
        'M7.3 11v-6l4.4 6v-6M18.2 5h-3.7v6h3.7M14.5 8h3.2M20.3 5l1.7 6l1.9-5.6l1.9 5.6l1.7-6',
      ),
    },
  ],
  [
    RedDotType.TYPE_HOT,
    {
      name: 'red-hot',
      picture: bubble(
        '#f86e21',
        'M7.8 5v6M12.2 5v6M7.8 8h4.4M14.8 8a2.7 3.1 0 1 1 5.4 0a2.7 3.1 0 1 1-5.4 0M22.2 5h4.8M24.6 5v6',
      ),
    },
  ],
])
