import { buildBundles } from './bundles'
import { root } from './vite'

await buildBundles(`${root}dist`)
