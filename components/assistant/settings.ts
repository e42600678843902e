import { withCamelKeys } from '@/vrn-api/utils/records'
import type { Material } from '@/vrn-services/model/toufang/records'

/** Operators name settings in snake case, and leave empty those that they don't set. */
export const readSettings = (given?: Material | null): Material =>
  withCamelKeys(
    Object.fromEntries(Object.entries(given ?? {}).filter(([, value]) => (value ?? '') !== '')),
  )
