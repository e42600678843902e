import { DRAVO_GLOBAL_STYLE_NAME as STYLES, type GlobalStyleEntry } from '@/renderer'

const globals = globalThis as Record<string, any>

/** For families of rules, which are made and not written; all others stand in style blocks. */
export function appendRules(rules: GlobalStyleEntry[]) {
  globals[STYLES] = [...(globals[STYLES] ?? []), ...rules]
}
