import { runnerImport } from 'vite'
import { defineConfig } from 'vitest/config'

const { module: tools } =
  await runnerImport<typeof import('./tools/build/vite')>('./tools/build/vite.ts')

export default defineConfig({
  ...tools.sharedConfig(),
  test: {
    environment: './tools/checks/test-environment.ts',
    include: ['**/*.test.ts'],
    setupFiles: './tools/checks/patience.ts',
    css: true,
    silent: 'passed-only',
    // Tests that load the library anew take seconds on a busy machine.
    testTimeout: 30_000,
    // These must get the same `vue` as the components.
    server: { deps: { inline: ['vue-router', 'pinia'] } },
  },
})
