import type { Occasion } from '../../../circumstances'
import type { Content, Place, Sample } from './sample'

/** One content of a plan, as it stands at a place. */
export interface Item {
  id: string
  sample: Sample
  content: Content
}

/** The page on which the service itself shows an item that is looked at alone. */
const SPARE_PAGE = '100000000109'

export const placesOf = ({ places, planId }: Sample): Place[] =>
  places ?? [{ page: SPARE_PAGE, position: `${SPARE_PAGE}${planId}` }]

export const itemIdOf = ({ planId }: Sample, index = 0) => `${planId}-${index + 1}`

export function itemsOf(sample: Sample, occasion: Occasion): Item[] {
  const { contents } = sample
  return (Array.isArray(contents) ? contents : contents(occasion)).map((content, index) => ({
    id: itemIdOf(sample, index),
    sample,
    content,
  }))
}

/** The items of a page by position; of the named positions, or of all. Empty ones are left out. */
export function findPositions(
  samples: Sample[],
  page: string,
  named: string[] | undefined,
  occasion: Occasion,
) {
  const placed = samples
    .flatMap((sample) => placesOf(sample).map((place) => ({ rank: 0, ...place, sample })))
    .filter((each) => each.page === page && (!named?.length || named.includes(each.position)))
    .sort((one, other) => one.rank - other.rank)

  const positions = new Map<string, Item[]>()
  for (const { position, sample } of placed) {
    const items = [...(positions.get(position) ?? []), ...itemsOf(sample, occasion)]
    if (items.length) positions.set(position, items)
  }
  return [...positions].map(([position, items]) => ({ position, items }))
}

export type Position = ReturnType<typeof findPositions>[number]
