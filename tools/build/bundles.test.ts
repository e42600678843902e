/*
 * Builds the pages once, showcase included, into a temporary folder and checks them in two ways:
 * some tests run the bundles in a bare engine, others read or measure the scripts on disk. The
 * build is awaited at the top level because `test.each` needs its table of cases when the tests
 * are registered.
 */
import { mkdtempSync, readdirSync, readFileSync, rmSync, statSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test, vi } from 'vitest'
import type { Platform } from '@/host/bundles'
import { createServer } from '@/host/server'
import { OPEN_LINK_SIGNING_KEY } from '@/vrn-api/constants/settings'
import { buildBundles } from './bundles'
import { root } from './vite'
import { runBundle } from '../checks/run-bundle'

const dist = mkdtempSync(join(tmpdir(), 'bundles-'))
afterAll(() => rmSync(dist, { recursive: true }))

// Under the test runner's own value, components would keep their prop types and this machine's paths.
vi.stubEnv('NODE_ENV', 'production')
const bundles = await buildBundles(dist, { showcase: true })
// Only the build needs the stub; the tests run under the runner's own value again.
vi.unstubAllEnvs()

/**
 * One case for each pair of page and platform, so a page built for two platforms gives two.
 */
const cases = Object.entries(bundles).flatMap(([page, platforms]) =>
  Object.entries(platforms).map(([platform, bundle]) => ({
    page,
    platform: platform as Platform,
    bundle,
  })),
)

test.each(cases)('$page starts in a bare $platform engine', async ({ platform, bundle }) => {
  const { complaints, views } = runBundle(dist, platform, bundle, { fetch: createServer().answer })
  // Text may come some time after the start. Waiting for it first means that `complaints` also
  // holds what went wrong on the way there.
  await vi.waitFor(() => expect(views().some(({ props }) => props.text)).toBe(true))
  expect(complaints).toEqual([])
})

test.each([
  { platform: 'ios', scripts: ['iosVendorV2.js', 'message.ios.js'] },
  { platform: 'android', scripts: ['androidVendorV2.js', 'message.android.js', 'message.late.js'] },
] as const)('a late component comes when it is needed on $platform', async (expected) => {
  const { evaluated, views } = runBundle(
    dist,
    expected.platform,
    bundles.message[expected.platform],
    { fetch: createServer().answer },
  )
  // The text has to be there before `evaluated` is read, or the late script might not have run
  // yet.
  await vi.waitFor(() => {
    expect(views().map(({ props }) => props.text)).toContain('平台通知')
  })
  // The order counts too: the vendor script, then the page and, on Android, the late script.
  expect(evaluated).toEqual(expected.scripts)
})

test.each(['iosVendorV2.js', 'newVendorNative.js', 'message.ios.js'])(
  '%s stays small',
  (script) => {
    // Bytes on disk, uncompressed; exactly 195,000 already fails.
    expect(statSync(join(dist, script)).size).toBeLessThan(195_000)
  },
)

test('pages carry only the host calls that they make', () => {
  const scripts = readdirSync(dist).filter((file) => file.endsWith('.js'))
  /** The object of all calls, and what signs the messenger's links, which no page opens. */
  const needless = ['Method not implemented under MP', OPEN_LINK_SIGNING_KEY]
  const holdsNeedless = (script: string) => {
    const text = readFileSync(join(dist, script), 'utf8')
    return needless.some((part) => text.includes(part))
  }
  // Without this, a folder with no scripts in it would pass the next check.
  expect(scripts).toContain('chosen.android.js')
  expect(scripts.filter(holdsNeedless)).toEqual([])
})

test("a bundle carries no other page's atomic classes", () => {
  // Takes only names that start with `w-`, as a sample of all classes. A hyphen also ends a word,
  // so `min-w-10` yields `w-10`; a file without a match gives an empty list.
  const classesOf = (file: string) => readFileSync(file, 'utf8').match(/\bw-[\w-]+/g) ?? []
  const namedIn = (...folders: string[]) =>
    folders.flatMap((folder) =>
      readdirSync(root + folder, { recursive: true, encoding: 'utf8' })
        .filter((file) => /(?<!\.test)\.(vue|ts|css)$/.test(file))
        .flatMap((file) => classesOf(join(root, folder, file))),
    )
  const own = new Set(namedIn('compat', 'ui', 'pages/message'))
  // A name that the shared folders or the message page use themselves may be in its bundle, so it
  // doesn't count as another page's.
  const others = namedIn('columns', 'pages', 'showcase').filter((name) => !own.has(name))
  const carried = new Set(classesOf(join(dist, 'message.ios.js')))
  // With no foreign names at all, the last check would pass without testing anything.
  expect(others).not.toEqual([])
  expect(others.filter((name) => carried.has(name))).toEqual([])
})

test('only marked bundles get the previous generation, and no later section of the gallery', () => {
  const holds = (script: string, text: string) =>
    readFileSync(join(dist, script), 'utf8').includes(text)
  const marked = cases.filter(({ bundle }) => bundle.generation === 'previous')
  expect(marked.map(({ page }) => page)).toContain('natives-previous')
  for (const { bundle } of cases) {
    const [vendor] = bundle.scripts
    // Comparing two booleans checks both directions: a marked bundle must have this vendor script,
    // and an unmarked one must not.
    expect(vendor === 'newVendorNative.js').toBe(bundle.generation === 'previous')
    for (const trace of ['staticRenderFns', 'UIManagerModule']) {
      expect(holds(vendor, trace)).toBe(bundle.generation === 'previous')
    }
  }
  // The current gallery has to hold this text, or its absence from the previous one would prove
  // nothing.
  expect(holds('gallery.ios.js', 'column-container')).toBe(true)
  expect(holds('gallery-previous.ios.js', 'column-container')).toBe(false)
  const galleries = ['gallery.ios.js', 'gallery-previous.ios.js']
  expect(galleries.map((script) => holds(script, 'tabbar'))).toEqual([false, true])
})

test('a page of the previous generation can ask for the remote debugger', async () => {
  const { context, messages } = runBundle(dist, 'ios', bundles['natives-previous'].ios)
  // The app and its first child may not be there at once. The optional steps turn an early try
  // into undefined, and the wait tries again.
  const frame = await vi.waitUntil(() => context.getApp?.().$children?.[0])
  frame.remoteDebug()
  expect(messages.at(-1)).toMatchObject({ text: 'TestModule.debug', detail: [10] })
})
