// For families of rules, which are made and not written; all others stand in style blocks.
import { DRAVO_GLOBAL_STYLE_NAME as STYLES, parseCSS, type GlobalStyleEntry } from '@/renderer'

const globals = globalThis as Record<string, any>

function append(rules: GlobalStyleEntry[]) {
  // Even an empty list would make the renderer forget which rules match what.
  if (rules.length) globals[STYLES] = [...(globals[STYLES] ?? []), ...rules]
}

export const appendCSS = (rules: string[]) => append(parseCSS(rules.join('')))

/** Takes values in the host's forms, as the palette has its colours. */
export const appendClasses = (classes: (readonly [name: string, style: object])[]) =>
  append(
    classes.map(([name, style]) => ({
      selectors: [`.${name}`],
      declarations: Object.entries(style).map(([property, value]) => ({
        type: 'declaration',
        property,
        value,
      })),
    })),
  )

/** For classes that are too many to list. */
export const appendFamily = (family: GlobalStyleEntry['family']) =>
  append([{ selectors: [], declarations: [], family }])
