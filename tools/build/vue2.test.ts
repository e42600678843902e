/*
 * Checks that the previous generation's build stops at code it can't compile rightly. Each case is
 * written to a temporary folder as the entry of a page and built with the real page configuration,
 * so the plugins of `vue2.ts` raise the errors.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build } from 'vite'
import { afterAll, expect, test, vi } from 'vitest'
import { pageConfig } from './bundles'

const folder = mkdtempSync(join(tmpdir(), 'faults-'))
afterAll(() => rmSync(folder, { recursive: true }))

// Where the compiler would keep its faults to itself.
vi.stubEnv('NODE_ENV', 'production')

const script = (code: string) =>
  `<script setup lang="ts">${code}</script><template><p /></template>`

// The `.ts` case passes by the component compiler, which takes only `.vue` files, and is caught by
// the check of imports from 'vue'.
test.each([
  ['two-roots.vue', '<template><p /><p /></template>', 'exactly one root element'],
  [
    'new-import.vue',
    script(`import { useTemplateRef } from 'vue'; useTemplateRef('a')`),
    'has no useTemplateRef',
  ],
  ['new-import.ts', `import { toValue } from 'vue'; toValue(1)`, 'has no toValue'],
  ['new-macro.vue', script('const name = defineModel()'), 'has no defineModel'],
  ['tuples.vue', script(`defineEmits<{ /** Tapped. */ go: [] }>()`), 'has no events as tuples'],
  ['named-model.vue', '<template><c-box v-model:open="a" /></template>', 'has no v-model:'],
])('%s fails the build of the previous generation', async (file, source, fault) => {
  const entry = join(folder, file)
  writeFileSync(entry, source)
  const config = pageConfig({ name: 'faulty', entry, generation: 'previous' }, folder)
  // The dot matches no line break, so the fault must stand on the same line as the file's name.
  await expect(build({ ...config, logLevel: 'silent' })).rejects.toThrow(
    new RegExp(`${file}: .*${fault}`),
  )
})
