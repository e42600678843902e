import type { IncomingMessage } from 'node:http'
import { json } from 'node:stream/consumers'
import { createOccasion } from '../circumstances'
import { createServer } from '.'
import type { Posted } from './remote'

const { answer } = createServer()

/** Answers what `remoteServer` posts to Node's HTTP server: each request as one record. */
export async function answerPosted(message: IncomingMessage) {
  const { circumstances, chosenAt, ...request } = (await json(message)) as Posted
  return answer(request, createOccasion(circumstances, chosenAt))
}
