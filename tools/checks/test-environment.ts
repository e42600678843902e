import type { Environment } from 'vitest/runtime'

/** Node, but with components compiled for views instead of HTML text. */
export default {
  name: 'views',
  viteEnvironment: 'client',
  setup: () => ({ teardown() {} }),
} satisfies Environment
