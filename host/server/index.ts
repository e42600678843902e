import type { HttpRequest, HttpResponse } from '../http'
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

  async function answer(request: HttpRequest): Promise<HttpResponse> {
    const { pathname, searchParams } = new URL(request.url, 'https://sample.example.com')
    const service = table[pathname] ?? findDefault(pathname)
    if (!service) return { status: 404, headers: {}, body: '' }
    const params = { ...Object.fromEntries(searchParams), ...parseBody(request.body) }
    const result = await service(params, request)
    if (result instanceof Response) return readResponse(result)
    const body = typeof result === 'string' ? result : JSON.stringify(result)
    return { status: 200, headers: {}, body }
  }

  return { services: table, answer }
}

/** JSON or a form; the pages declare both as a form. */
function parseBody(body: string): Record<string, any> {
  return body.startsWith('{') ? JSON.parse(body) : Object.fromEntries(new URLSearchParams(body))
}

async function readResponse(response: Response): Promise<HttpResponse> {
  const { status, headers } = response
  return { status, headers: Object.fromEntries(headers), body: await response.text() }
}
