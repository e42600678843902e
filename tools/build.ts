/*
 * Builds the page bundles into `dist`, then the webview adapters into a folder inside it.
 */
import { buildWebviewAdapters } from '../webview-adapters/build'
import { buildBundles } from './bundles'
import { root } from './vite'

await buildBundles(`${root}dist`)
await buildWebviewAdapters(`${root}dist/webview`)
