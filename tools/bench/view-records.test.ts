/*
 * Builds the watchlist page once into a temporary folder and compares the view records that its
 * changes cause with 20 and with 200 rows.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test } from 'vitest'
import { buildBundles } from '../build/bundles'
import { countViewRecords } from './view-records'

const dist = mkdtempSync(join(tmpdir(), 'view-records-'))
afterAll(() => rmSync(dist, { recursive: true }))

const { chosen } = await buildBundles(dist, { only: ['chosen'] })

test("what the watchlist's changes cost the host doesn't grow with the list", async () => {
  const few = await countViewRecords(dist, 'ios', chosen.ios, 20)
  expect(await countViewRecords(dist, 'ios', chosen.ios, 200)).toEqual(few)

  const { 'a minute round that changes nothing': idle, ...changes } = few
  const NONE = { create: 0, update: 0, move: 0, delete: 0 }
  expect(idle).toEqual(NONE)
  expect(changes['a sideways scroll event']).toEqual({ ...NONE, update: 1 })
  // The idle round was taken out above because it must be all zeros. Any other change without a
  // record would mean that the action had no effect.
  expect(Object.values(changes)).not.toContainEqual(NONE)
}, 120_000)
