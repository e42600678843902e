/*
 * Serves the preview first, then fills its folder with fonts and bundles. From then on `follow`
 * rebuilds changed scripts and sends their names to the page, while a `main.ts` that is added or
 * removed starts a whole `update` and a full reload.
 */
import { basename } from 'node:path'
import { buildBundles } from '../build/bundles'
import { buildFonts } from '../build/fonts'
import { servePreview } from './serve'
import { root } from '../build/vite'
import { follow } from './watch'

/** Apart from `dist/`, which holds what the host app gets. */
const folder = `${root}.cache/preview`

const server = await servePreview(folder, { port: Number(process.env.PORT) || undefined })
console.log(`The preview is at ${server.resolvedUrls!.local[0]}`)
await buildFonts(folder)

/**
 * All updates share this one `run`: it remembers which scripts it follows, so a later update
 * starts watchers just for new pages.
 */
const run = follow(folder, (scripts) => server.ws.send('built', scripts))
async function update() {
  await buildBundles(folder, { showcase: true, run })
  server.ws.send({ type: 'full-reload' })
}
await update()

/** Page folders come and go. */
function onPage(file: string) {
  if (basename(file) === 'main.ts') update().catch(console.error)
}
server.watcher
  .add([`${root}pages`, `${root}showcase`])
  .on('add', onPage)
  .on('unlink', onPage)
