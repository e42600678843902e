/*
 * Serves `dist`, builds the bundles into it, then reloads pages opened meanwhile and prints the
 * addresses.
 */
import { buildBundles } from './bundles'
import { servePreview } from './preview'
import { root } from './vite'

const dist = `${root}dist`

const server = await servePreview(dist, Number(process.env.PORT) || undefined)
const reload = () => server.ws.send({ type: 'full-reload' })
await buildBundles(dist, reload)
reload()
server.printUrls()
