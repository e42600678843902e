import type { IncomingMessage } from 'node:http'
import { json } from 'node:stream/consumers'
import type { HttpRequest } from '../http'
import { createServer } from '.'

const { answer } = createServer()

/** Answers what `remoteServer` posts to Node's HTTP server: each request as one record. */
export const answerPosted = async (message: IncomingMessage) =>
  answer((await json(message)) as HttpRequest)
