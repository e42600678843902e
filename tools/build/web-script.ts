import { build, type Plugin, type Rolldown } from 'vite'

const MARK = '?web-script'

/**
 * `import text from './page.ts?web-script'` gives the text of a script for a web view. It is built
 * apart, since a bundle's own build takes `window` and `document` away.
 */
export const webScript = (): Plugin => ({
  name: 'web-script',
  enforce: 'pre',
  async load(id) {
    if (!id.endsWith(MARK)) return
    const { output } = (await build({
      configFile: false,
      logLevel: 'warn',
      build: {
        write: false,
        // As for the scripts that the host injects into its web views.
        target: ['chrome49', 'safari10'],
        rolldownOptions: { input: id.slice(0, -MARK.length), output: { format: 'iife' } },
      },
    })) as Rolldown.RolldownOutput
    const [{ code, moduleIds }] = output
    for (const file of moduleIds) if (!file.startsWith('\0')) this.addWatchFile(file)
    return `export default ${JSON.stringify(code)}`
  },
})
