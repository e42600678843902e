import { createHash } from 'node:crypto'
import { relative } from 'node:path'
import { transformWithOxc, type Plugin } from 'vite'
import * as vue2 from 'vue2'
import * as compiler from 'vue2/compiler-sfc'
import { TEMPLATE_OPTIONS } from '../../renderer/vue2/compiler/options'

/** The compiler names the faults of a template only while it doesn't work for production. */
function withFaults<T>(compile: () => T) {
  const { NODE_ENV = '' } = process.env
  process.env.NODE_ENV = 'development'
  try {
    return compile()
  } finally {
    process.env.NODE_ENV = NODE_ENV
  }
}

const describe = (fault: string | { msg: string }) =>
  typeof fault === 'string' ? fault : fault.msg

/** What the compiler would pass over in silence, and get wrong. */
const NEWER_SYNTAX = /\bdefine(Model|Options|Slots)\b|\bv-model:/

const toScript = (code: string, filename: string) =>
  transformWithOxc(code, filename, { lang: 'ts', sourcemap: false })

/** Compiles components for Vue 2.7. */
function components(root: string): Plugin {
  const parts = new Map<string, string>()
  return {
    name: 'vue2:components',
    resolveId: (id) => (parts.has(id) ? id : undefined),
    load: (id) => parts.get(id),
    async transform(source, filename) {
      if (!filename.endsWith('.vue')) return
      const file = relative(root, filename)
      const check = ({ errors }: { errors: Parameters<typeof describe>[0][] }) => {
        if (errors.length) this.error(`${file}: ${errors.map(describe).join('\n')}`)
      }
      const id = `data-v-${createHash('md5').update(file).digest('hex').slice(0, 8)}`
      const sfc = withFaults(() => compiler.parse({ source, filename, sourceMap: false }))
      check(sfc)
      const [newer] = NEWER_SYNTAX.exec(source) ?? []
      if (newer) this.error(`${file}: Vue 2.7 has no ${newer}`)
      const { bindings, content } = compiler.compileScript(sfc, { id, sourceMap: false })
      if (source.includes('defineEmits<') && !content.includes('emits: [')) {
        this.error(`${file}: Vue 2.7 has no events as tuples. Write (event: 'name'): void`)
      }
      // A module of its own, so that the rules it makes come before those of the style blocks.
      const script = `${filename}?script&lang.js`
      parts.set(script, (await toScript(content, filename)).code)
      const from = JSON.stringify(script)
      const code = [`import _component from ${from}`, `export * from ${from}`]

      if (sfc.template) {
        const options = { filename, bindings, compilerOptions: TEMPLATE_OPTIONS, isTS: true }
        const { content: source } = sfc.template
        const template = withFaults(() =>
          compiler.compileTemplate({ ...options, source, prettify: false }),
        )
        check(template)
        code.push(`{ ${template.code}\nObject.assign(_component, { render, staticRenderFns }) }`)
      }
      sfc.styles.forEach(({ content: source, scoped = false, src }, index) => {
        if (src) this.error(`${file}: import ${src} in the script, or write its rules here`)
        const sheet = `${filename}?style=${index}&lang.css`
        const style = compiler.compileStyle({ source, filename, id, scoped })
        check({ errors: style.errors.map(String) })
        parts.set(sheet, style.code)
        code.push(`import ${JSON.stringify(sheet)}`, scoped ? `_component._scopeId = '${id}'` : '')
      })
      code.push('export default _component')
      return toScript(code.join(';\n'), filename)
    },
  }
}

/** A page takes 'vue' from the vendor script, so the bundler can't see that a name is missing there. */
const knownImports = (root: string): Plugin => ({
  name: 'vue2:known-imports',
  enforce: 'post',
  transform(code, id) {
    if (id.includes('/node_modules/') || !/from ['"]vue['"]/.test(code)) return
    const [file] = relative(root, id).split('?')
    for (const node of this.parse(code).body) {
      if (node.type !== 'ImportDeclaration' || node.source.value !== 'vue') continue
      for (const specifier of node.specifiers) {
        const name =
          'imported' in specifier && 'name' in specifier.imported && specifier.imported.name
        if (name && !(name in vue2)) this.error(`${file}: Vue 2.7 has no ${name}`)
      }
    }
  },
})

/** The framework's sources are written for a compiler that sees all files at once. */
const sources = (): Plugin => ({
  name: 'vue2:sources',
  enforce: 'pre',
  transform(code, id) {
    if (!id.endsWith('/vue2/src/v3/index.ts')) return
    // Its lists name types among the values.
    return code
      .replace(/export \{[^}]*\} from '\./g, "export * from '.")
      .replace('__VERSION__', vue2.version)
  },
})

export function previousGeneration(root: string) {
  const binding = `${root}renderer/vue2`
  const src = `${root}node_modules/vue2/src`
  return {
    alias: [
      { find: /^vue(-demi)?$/, replacement: `${binding}/vue.ts` },
      { find: /^@\/renderer$/, replacement: `${binding}/index.ts` },
      // The stores of the newer one never update here.
      { find: /^pinia$/, replacement: 'pinia2' },
      { find: /^vue2\/src/, replacement: src },
      // What the framework's sources import.
      { find: /^(compiler|core|shared|types|v3)(?=$|\/)/, replacement: `${src}/$1` },
      { find: /^web\//, replacement: `${src}/platforms/web/` },
      { find: /^he$/, replacement: `${binding}/compiler/entities.ts` },
      { find: /^sfc\/types$/, replacement: `${binding}/compiler/binding-types.ts` },
    ],
    // A file "name.previous.ts" takes the place of "name.ts".
    extensions: ['.previous.ts', '.ts', '.mjs', '.js', '.json'],
    // Not the framework's `__GLOBAL__`: that name is the host's.
    define: {
      __DEV__: 'false',
      __VUE_PROD_DEVTOOLS__: 'false',
      'process.env.NEW_SLOT_SYNTAX': 'true',
      'process.env.VBIND_PROP_SHORTHAND': 'false',
    },
    plugins: [sources(), components(root), knownImports(root)],
  }
}
