import type { HttpRequest } from '../http'

/** The path, and the parameters of query and body. The name of the server plays no part. */
export function readRequest({ url, body }: HttpRequest) {
  const { pathname, searchParams } = new URL(url, 'https://sample.example.com')
  const params: Record<string, any> = { ...Object.fromEntries(searchParams), ...parseBody(body) }
  return { path: pathname, params }
}

/** JSON or a form; the pages declare both as a form. */
const parseBody = (body: string) =>
  body.startsWith('{') ? JSON.parse(body) : Object.fromEntries(new URLSearchParams(body))

/** A CGI or a method of the gateway, not a file. */
export const isCall = (path: string) => /\.(do|f?cgi)$|^\/fbp\//.test(path)
