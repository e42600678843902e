import type { Bundle, Platform } from '../../host/bundles'
import { createMemoryStorage } from '../../host/engine/storage'
import { runBundle } from '../checks/run-bundle'

// What pages have to say is of no interest here.
Object.assign(console, { debug() {}, log() {}, info() {}, warn() {}, error() {} })

/** A start of a page while the servers stay silent. */
export interface Visit {
  dist: string
  platform: Platform
  bundle: Bundle
  /** What the visit before has left. */
  stored: Record<string, string>
  /** A stored screen stands when these texts do, a first text when one of them does. */
  awaited: string[]
  goal: 'stored screen' | 'first text'
}

export interface Start {
  /** The ms from reading the scripts to the first screen. */
  time: number
  views: number
}

export const startPage = (
  { dist, platform, bundle, stored }: Omit<Visit, 'awaited' | 'goal'>,
  onBuild?: () => void,
) =>
  runBundle(dist, platform, bundle, {
    fetch: () => new Promise<never>(() => {}),
    storage: createMemoryStorage({ ...stored }),
    onBuild,
  })

export const textsOf = ({ views }: ReturnType<typeof runBundle>): string[] =>
  views().flatMap(({ props }) => props.text || [])
