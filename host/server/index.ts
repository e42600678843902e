import { createOccasion } from '../circumstances'
import type { HttpRequest, HttpResponse } from '../http'
import { readRequest } from './read-request'
import { createServices, findDefault } from './services'

/**
 * The sample server: answers what the product's servers would. Its table can be changed while it
 * runs, to make a service answer something else:
 *
 *     server.services['/app/news'] = () => ({ retcode: 0, items: [] })
 *     server.services['/app/news'] = () => new Response('', { status: 500 })
 */
export function createServer() {
  const table = createServices()

  async function answer(request: HttpRequest, occasion = createOccasion()): Promise<HttpResponse> {
    const { path, params } = readRequest(request)
    const service = table[path] ?? findDefault(path)
    if (!service) return { status: 404, headers: {}, body: '' }
    const result = await service(params, request, occasion)
    if (result instanceof Response) return readResponse(result)
    const body = typeof result === 'string' ? result : JSON.stringify(result)
    return { status: 200, headers: {}, body }
  }

  return { services: table, answer }
}

async function readResponse(response: Response): Promise<HttpResponse> {
  const { status, headers } = response
  return { status, headers: Object.fromEntries(headers), body: await response.text() }
}
