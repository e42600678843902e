// Rules that catch faults. Looks are the formatter's job, types the compiler's.
import js from '@eslint/js'
import vue from 'eslint-plugin-vue'
import { defineConfig, globalIgnores } from 'eslint/config'
import ts from 'typescript-eslint'

export default defineConfig(
  globalIgnores(['dist', '.cache']),
  {
    files: ['**/*.{ts,vue}'],
    extends: [js.configs.recommended, ts.configs.base, vue.configs['flat/essential']],
    languageOptions: {
      parserOptions: {
        parser: ts.parser,
        project: ['tsconfig.json', 'tsconfig.tools.json'],
        tsconfigRootDir: import.meta.dirname,
        extraFileExtensions: ['.vue'],
      },
    },
    rules: {
      // The host's engine tells nobody of a rejection that is not handled, so `void` is no excuse.
      '@typescript-eslint/no-floating-promises': [
        'error',
        {
          ignoreVoid: false,
          allowForKnownSafePromises: ['SafePromise'],
          allowForKnownSafeCalls: [
            { from: 'package', package: 'node:test', name: ['describe', 'suite', 'test', 'it'] },
          ],
        },
      ],
      '@typescript-eslint/no-misused-promises': 'error',

      '@typescript-eslint/no-unused-vars': [
        'error',
        { argsIgnorePattern: '^_', varsIgnorePattern: '^_', ignoreRestSiblings: true },
      ],
      'vue/no-unused-emit-declarations': 'error',
      'vue/no-unused-refs': 'error',

      // The framework's previous generation compiles the same components.
      'vue/no-multiple-template-root': 'error',

      // These don't understand types; the compiler and the rule above do their work.
      'no-redeclare': 'off',
      'no-undef': 'off',
      'no-unused-vars': 'off',
      // The host's engine is older than an error's `cause`.
      'preserve-caught-error': 'off',
      // A matter of looks: no browser's elements compete for our names.
      'vue/multi-word-component-names': 'off',
    },
  },
  {
    // The binding is what `vue` stands for everywhere else.
    files: ['renderer/vue3/**'],
    rules: { 'vue/prefer-import-from-vue': 'off' },
  },
)
