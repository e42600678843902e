import { copyFile } from 'node:fs/promises'
import { join, resolve } from 'node:path'
import { build } from 'vite'

const SOURCES = import.meta.dirname

/** What the host knows each script by, and its source. */
const SCRIPTS = {
  h5FontScaleScript: 'font-scale.ts',
  h5ThemeScript: 'dark-theme.ts',
}

/** Writes the scripts and the error page, each a file that needs no other. */
export async function buildWebviewAdapters(outDir: string): Promise<void> {
  for (const [name, source] of Object.entries(SCRIPTS)) {
    await build({
      configFile: false,
      logLevel: 'warn',
      root: SOURCES,
      css: { transformer: 'lightningcss' },
      build: {
        outDir: resolve(outDir),
        emptyOutDir: false,
        // The oldest engines with CSS variables, on which the font scale rests.
        target: ['chrome49', 'safari10'],
        rolldownOptions: {
          input: { [name]: join(SOURCES, source) },
          output: { format: 'iife', entryFileNames: '[name].js' },
        },
      },
    })
  }
  await copyFile(join(SOURCES, 'error.html'), join(outDir, 'error.html'))
}
