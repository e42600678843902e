// Runs as a bundle does: built and minified, in a bare engine.
import './host'
import { nextTick } from 'vue'
import { createApp, parseCSS } from '@/renderer'
import { bareRenderer, createNode } from './bare-renderer'
import Rows from './Rows.vue'
import { changeTexts } from './rows'

const RULES = 1500
const TURNS = 4
/** Several in a row, or one side would pay for the garbage of the other. */
const ROUNDS = 7

/** Who runs this in another engine than Node's names it. */
const { label = 'ratio' } = globalThis as { label?: string }

interface Times {
  mount: number[]
  update: number[]
}

interface Mountable {
  mount(): unknown
  unmount(): void
}

/** After the render, and after what the render has put off. */
async function settle() {
  await nextTick()
  await nextTick()
}

async function measure(times: Times, { mount, unmount }: Mountable) {
  changeTexts('before')
  const start = performance.now()
  mount()
  await settle()
  const mounted = performance.now()
  changeTexts('after')
  await settle()
  times.mount.push(mounted - start)
  times.update.push(performance.now() - mounted)
  unmount()
  await new Promise((resolve) => setTimeout(resolve))
}

function nativeApp(): Mountable {
  const app = createApp(Rows)
  app.$start(() => {})
  return { mount: () => app.mount('#root'), unmount: () => app.unmount() }
}

function bareApp(): Mountable {
  const app = bareRenderer.createApp(Rows)
  return { mount: () => app.mount(createNode()), unmount: () => app.unmount() }
}

const median = (times: number[]) => times.sort((a, b) => a - b)[times.length >> 1]

/** Every third rule asks for an ancestor, too. */
const rules = Array.from(
  { length: RULES },
  (_, i) => `${i % 3 ? '' : '.list '}.c${i} { color: #333; padding: 4px 8px; font-size: ${i}px }`,
)

Object.assign(globalThis, { __DRAVO_VIEW_STYLES__: parseCSS(rules.join('')) })

const native: Times = { mount: [], update: [] }
const bare: Times = { mount: [], update: [] }

async function run() {
  for (let turn = 0; turn < TURNS; turn++) {
    for (let round = 0; round < ROUNDS; round++) await measure(native, nativeApp())
    for (let round = 0; round < ROUNDS; round++) await measure(bare, bareApp())
  }
  const ratio = (kind: keyof Times) => (median(native[kind]) / median(bare[kind])).toFixed(2)
  for (const [name, times] of Object.entries({ native, bare })) {
    const [mount, update] = [times.mount, times.update].map((list) => median(list).toFixed(1))
    console.log(`${name}: mount ${mount} ms, update ${update} ms`)
  }
  console.log(`${label} mount=${ratio('mount')} update=${ratio('update')}`)
}

run().catch(console.error)
