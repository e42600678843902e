import type { IncomingMessage, ServerResponse } from 'node:http'
import { json } from 'node:stream/consumers'
import type { HttpRequest } from '../http'
import { createServer } from '.'

const { answer } = createServer()

/** A handler for Node's HTTP server; `remoteServer` posts each request to it as one record. */
export async function serveSampleServer(request: IncomingMessage, response: ServerResponse) {
  try {
    response.end(JSON.stringify(await answer((await json(request)) as HttpRequest)))
  } catch (error) {
    console.error(error)
    response.writeHead(500).end()
  }
}
