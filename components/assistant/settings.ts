import type { Material } from '@/vrn-services/model/toufang/records'

const toCamelCase = (name: string) =>
  name.replace(/_+(.?)/g, (_, letter: string) => letter.toUpperCase())

/** Operators name settings in snake case, and leave empty those that they don't set. */
export const readSettings = (given?: Material | null): Material =>
  Object.fromEntries(
    Object.entries(given ?? {})
      .filter(([, value]) => (value ?? '') !== '')
      .map(([name, value]) => [toCamelCase(name), value]),
  )
