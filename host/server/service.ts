import type { Occasion } from '../circumstances'
import type { HttpRequest } from '../http'

/**
 * Gets the parameters of the query and the body. Answers what becomes the JSON body, a text that is
 * sent as it stands, or a `Response` where the status or the headers matter. Who asks, and when,
 * only the occasion says: a service never reads the machine's clock.
 */
export type Service = (
  params: Record<string, any>,
  request: HttpRequest,
  occasion: Occasion,
) => unknown
