// Spoils one value of what a page gets from the servers or from its own storage.

type Random = () => number

/** The same seed gives the same numbers. */
export function createRandom(seed: number): Random {
  let state = seed
  return () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
}

export const pick = <T>(random: Random, list: T[]) => list[Math.floor(random() * list.length)]

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null

/** Many texts hold JSON, some two deep. */
function parseNested(value: unknown) {
  if (typeof value !== 'string' || !/^\s*[[{]/.test(value)) return undefined
  try {
    return JSON.parse(value) as object
  } catch {
    return undefined
  }
}

/** What becomes of the chosen value; `undefined` leaves it out. */
const FAULTS: Record<string, (value: unknown) => unknown> = {
  missing: () => undefined,
  null: () => null,
  'of another type': (value) => (isObject(value) ? 'text' : { a: 1 }),
  empty: (value) => (Array.isArray(value) ? [] : isObject(value) ? {} : ''),
  'cut off': (value) => {
    const text = typeof value === 'string' ? value : JSON.stringify(value)
    return text.slice(0, Math.ceil(text.length / 2))
  },
}

interface Place {
  /** With a star for any index: what all rows have counts once. */
  name: string
  path: (string | number)[]
}

function findPlaces(value: unknown, name = '', path: Place['path'] = []): Place[] {
  const inner = isObject(value) ? value : parseNested(value)
  const entries = inner ? Object.entries(inner) : []
  return [
    { name, path },
    ...entries.flatMap(([key, child]) =>
      findPlaces(child, `${name}.${Array.isArray(inner) ? '*' : key}`, [...path, key]),
    ),
  ]
}

function change(value: unknown, path: Place['path'], fault: (value: unknown) => unknown): unknown {
  if (!path.length) return fault(value)
  const text = parseNested(value)
  const inner = text ?? (value as object)
  const [key, ...rest] = path
  const changed: any = Array.isArray(inner) ? [...inner] : { ...inner }
  changed[key] = change(changed[key], rest, fault)
  if (changed[key] === undefined) {
    if (Array.isArray(changed)) changed.splice(Number(key), 1)
    else delete changed[key]
  }
  return text ? JSON.stringify(changed) : changed
}

/** Answers the JSON text with one value spoiled, and what was done to it. */
export function spoilJson(text: string, random: Random) {
  const value = parseNested(text) ?? text
  const places = findPlaces(value)
  const name = pick(random, [...new Set(places.map((place) => place.name))])
  const { path } = pick(
    random,
    places.filter((place) => place.name === name),
  )
  const [kind, fault] = pick(random, Object.entries(FAULTS))
  const spoiled = change(value, path, fault)
  return {
    text: typeof spoiled === 'string' ? spoiled : (JSON.stringify(spoiled) ?? ''),
    what: `${name || 'all of it'} ${kind}`,
  }
}
