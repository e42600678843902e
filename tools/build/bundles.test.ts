import { mkdtempSync, rmSync, statSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test, vi } from 'vitest'
import type { Platform } from '@/host/bundles'
import { createServer } from '@/host/server'
import { buildBundles } from './bundles'
import { runBundle } from '../checks/run-bundle'

const dist = mkdtempSync(join(tmpdir(), 'bundles-'))
afterAll(() => rmSync(dist, { recursive: true }))

const bundles = await buildBundles(dist, { showcase: true })

const cases = Object.entries(bundles).flatMap(([page, platforms]) =>
  Object.entries(platforms).map(([platform, bundle]) => ({
    page,
    platform: platform as Platform,
    bundle,
  })),
)

test.each(cases)('$page starts in a bare $platform engine', async ({ platform, bundle }) => {
  const { complaints, views } = runBundle(dist, platform, bundle, { fetch: createServer().answer })
  await vi.waitFor(() => expect(views().some(({ props }) => props.text)).toBe(true))
  expect(complaints).toEqual([])
})

test.each([
  { platform: 'ios', scripts: ['iosVendorV2.js', 'message.ios.js'] },
  { platform: 'android', scripts: ['newVendorNative.js', 'message.android.js', 'message.late.js'] },
] as const)('a late component comes when it is needed on $platform', async (expected) => {
  const { evaluated, views } = runBundle(
    dist,
    expected.platform,
    bundles.message[expected.platform],
    { fetch: createServer().answer },
  )
  await vi.waitFor(() => {
    expect(views().map(({ props }) => props.text)).toContain('平台通知')
  })
  expect(evaluated).toEqual(expected.scripts)
})

test.each(['iosVendorV2.js', 'message.ios.js'])('%s stays small', (script) => {
  expect(statSync(join(dist, script)).size).toBeLessThan(200_000)
})
