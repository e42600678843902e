import { createReadStream } from 'node:fs'
import { join } from 'node:path'
import { createServer, type Connect, type ViteDevServer } from 'vite'
import { root, sharedConfig } from '../build/vite'

/** Makes a file before it is served. */
type Prepare = (file: string) => Promise<unknown>

const serveFolder =
  (folder: string, prepare: Prepare): Connect.NextHandleFunction =>
  ({ url = '' }, response, fail) => {
    // `URL` takes out whatever would lead out of the folder.
    const { pathname } = new URL(url, 'http://localhost')
    const send = () =>
      createReadStream(join(folder, pathname))
        .on('error', () => response.writeHead(404).end())
        .pipe(response)
    prepare(pathname.slice(1)).then(send, fail)
  }

/** The first load takes longer than pages wait for the servers' time, so it is done before them. */
export const loadSampleServer = (server: ViteDevServer) =>
  server.ssrLoadModule(`${root}host/server/http.ts`)

/** Loaded for each request, so that a change of its files acts at once. */
const sampleServer =
  (server: ViteDevServer): Connect.SimpleHandleFunction =>
  async (request, response) => {
    try {
      const { answerPosted } = await loadSampleServer(server)
      response.end(JSON.stringify(await answerPosted(request)))
    } catch (error) {
      // The preview lists it as the answer to the page's request.
      const { stack } = error as Error
      response.end(JSON.stringify({ status: 500, headers: {}, body: stack }))
    }
  }

/**
 * Serves the preview page, the bundles in `dist` under "/dist/" and the sample server under
 * "/server/".
 */
export async function servePreview(
  dist: string,
  options: { port?: number; prepare?: Prepare } = {},
) {
  const { port, prepare = async () => {} } = options
  const server = await createServer({
    configFile: false,
    root: `${root}host/preview`,
    resolve: sharedConfig().resolve,
    optimizeDeps: { noDiscovery: true },
    server: { port, fs: { allow: [root] } },
    plugins: [
      {
        name: 'preview',
        configureServer(server) {
          server.middlewares.use('/dist', serveFolder(dist, prepare))
          server.middlewares.use('/server', sampleServer(server))
        },
      },
    ],
  })
  await server.listen()
  // A fault in it is printed, and answers every request until a change has mended it.
  await loadSampleServer(server).catch(() => {})
  return server
}
