/*
 * Builds dist/ from nothing, one step after another. The old folder must go first, since the
 * bundle build doesn't empty it and would leave stale scripts.
 */
import { rm } from 'node:fs/promises'
import { buildWebviewAdapters } from '../../webview-adapters/build'
import { buildBundles } from './bundles'
import { buildFonts } from './fonts'
import { root } from './vite'

const dist = `${root}dist`

await rm(dist, { recursive: true, force: true })
const bundles = await buildBundles(dist, { showcase: process.argv.includes('--showcase') })
await buildFonts(dist)
await buildWebviewAdapters(`${dist}/webview`)
console.log(`dist/ holds the bundles ${Object.keys(bundles).join(', ')} and the web-view scripts.`)
