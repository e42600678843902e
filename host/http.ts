// How a request travels from the script engine to whoever answers it.

export interface HttpRequest {
  url: string
  method: string
  headers: Record<string, string>
  body: string
}

export interface HttpResponse {
  status: number
  headers: Record<string, string>
  body: string
}

export type Fetch = (request: HttpRequest) => Promise<HttpResponse>
