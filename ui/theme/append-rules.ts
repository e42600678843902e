import { DRAVO_GLOBAL_STYLE_NAME as STYLES, parseCSS, type GlobalStyleEntry } from '@/renderer'

const globals = globalThis as Record<string, any>

export function appendRules(rules: GlobalStyleEntry[]) {
  globals[STYLES] = [...(globals[STYLES] ?? []), ...rules]
}

/** For families of rules, which are made and not written; all others stand in style blocks. */
export const appendCSS = (rules: string[]) => appendRules(parseCSS(rules.join('')))
