// The one sample market: `listings` says what it trades, `hours` when, `prices` at how much.
import type { Service } from '../../service'
import { board } from './board'
import { indices } from './indices'

export const market: Record<string, Service> = { ...board, ...indices }
