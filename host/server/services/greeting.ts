/*
 * Greets whoever the request names, or the world without a name.
 */
import type { Service } from '../service'

export const greeting: Service = ({ name = 'world' }) => ({ retcode: 0, text: `Hello ${name}` })
