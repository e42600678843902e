import { createHash } from 'node:crypto'
import { relative } from 'node:path'
import { isCSSRequest, normalizePath, type Plugin } from 'vite'
import { DRAVO_GLOBAL_STYLE_NAME } from '../../renderer/core/constants'
import { parseCSS } from '../../renderer/core/style/css-text'
import { packRules } from '../../renderer/core/style/packed-rules'

/**
 * Turns style blocks and imported style sheets into code that appends their rules to the global
 * style list. The first plugin takes the style sheet once the component compiler has scoped it and
 * leaves an empty one to Vite's own style step; the second puts the code in after that step.
 */
export function nativeStyles(): Plugin[] {
  const sheets = new Map<string, string>()
  let root: string

  /** Names the module the same way on every machine. */
  const hashOf = (id: string) =>
    createHash('md5')
      .update(normalizePath(relative(root, id)))
      .digest('hex')

  return [
    {
      name: 'native-styles:take',
      configResolved(config) {
        root = config.root
      },
      transform(css, id) {
        if (!isCSSRequest(id)) return
        sheets.set(id, css)
        return { code: '', map: null }
      },
    },
    {
      name: 'native-styles:put',
      enforce: 'post',
      transform(_, id) {
        const css = sheets.get(id)
        if (css === undefined) return
        const list = `globalThis.${DRAVO_GLOBAL_STYLE_NAME}`
        const rules = JSON.stringify(packRules(parseCSS(css)))
        return {
          code: `
            import { unpackRules } from '@/renderer'
            ${list} = (${list} || []).concat(unpackRules('${hashOf(id)}', ${rules}))`,
          map: null,
          moduleSideEffects: true,
        }
      },
    },
  ]
}
