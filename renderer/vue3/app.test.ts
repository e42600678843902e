import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { createApp, createSSRApp, DravoElement, type DravoAppOptions } from '@/renderer'
import { countNodes } from '../core/node-map'
import { createElementVNode, h, KeepAlive, nextTick, reactive, ref } from 'vue'
import { vShow, withDirectives, type VNodeChild } from 'vue'

beforeEach(host.reset)

let rootViewId = 40

async function mount(render: () => VNodeChild, options?: DravoAppOptions) {
  const app = createApp({ render }, options)
  app.$start(() => app.mount('#root'))
  await host.start({ __instanceId__: (rootViewId += 10) })
  return app
}

/** The host calls that a change leads to. */
async function callsOf(change: () => void) {
  host.flushes.length = 0
  change()
  await nextTick()
  await nextTick()
  return host.flushes.flat()
}

const namesOf = async (change: () => void) => (await callsOf(change)).map(([name]) => name)

it('sends the first tree in one piece, texts with their element', async () => {
  await mount(() => h('div', [h('span', 'Fund'), h('div', [h('img', { src: 'assets/a.png' })])]))

  const calls = host.flushes[0]
  const nodes: NativeNode[] = calls[0][1]
  expect(calls.filter(([name]) => name !== 'listen').map(([name]) => name)).toEqual([
    'create',
    'build',
  ])
  expect(nodes.map(([{ name }]) => name).slice(0, 5)).toEqual([
    'View',
    'View',
    'Text',
    'View',
    'Image',
  ])
  expect(nodes[0][0]).toMatchObject({ pId: rootViewId, props: { style: { flex: 1 } } })
  expect(nodes[2][0].props).toMatchObject({ text: 'Fund', style: { color: 0xff000000 } })
  expect(nodes[4][0].props.src).toBe('dvfile://./assets/a.png')
})

it('keeps the order of changes, and joins neighbours of one kind', async () => {
  const page = ref<DravoElement>()
  await mount(() => h('div', { ref: page }, [h('span', 'a'), h('span', 'b')]))
  const root = page.value!
  const [first, second] = root.childNodes as DravoElement[]

  const names = await namesOf(() => {
    root.appendChild(new DravoElement('div'))
    root.appendChild(new DravoElement('div'))
    first.setText('c')
    root.removeChild(first)
    second.setText('d')
  })

  expect(names).toEqual(['create', 'update', 'delete', 'update', 'build'])
})

it('sends nothing of a subtree with an unknown tag, nor of its changes', async () => {
  const page = ref<DravoElement>()
  await mount(() => h('div', { ref: page }))
  const card = new DravoElement('div')
  card.appendChild(new DravoElement('blink'))
  const names = await namesOf(() => {
    expect(() => page.value!.appendChild(card)).toThrow('tagName is not supported yet')
    card.setStyle('width', 1)
  })
  expect(names).toEqual([])
})

it('inserts beside the anchor, whoever is asked', async () => {
  const page = ref<DravoElement>()
  await mount(() => h('div', { ref: page }, [h('div', [null, h('p', 'b')]), h('p', 'c')]))
  const anchor = page.value!.findChild((node) => node.isElement() && node.textContent === 'b')!
  const first = new DravoElement('p')
  first.setText('a')
  await callsOf(() => page.value!.insertBefore(first, anchor))
  expect(host.text(host.find('b').parent)).toBe('a\nb')
  expect([first.index, anchor.index, page.value!.childNodes.length]).toEqual([0, 1, 2])
})

it('brings a kept component back as it has become, listeners included', async () => {
  const [isShown, count] = [ref(true), ref(0)]
  const Counter = { render: () => h('p', { onClick: () => count.value++ }, count.value) }
  await mount(() => h('div', [h(KeepAlive, [isShown.value ? h(Counter) : null]), h('p', 'end')]))
  await callsOf(() => (isShown.value = false))
  expect(host.text()).toBe('end')
  expect(await namesOf(() => count.value++)).toEqual([])
  await callsOf(() => (isShown.value = true))
  await host.tap(host.find('1'))
  expect(host.text()).toBe('2\nend')
})

it('keeps what a kept component draws while it is away off the page', async () => {
  const [isShown, rows] = [ref(true), ref(['a'])]
  const Rows = { render: () => rows.value.map((row) => h('p', { key: row }, row)) }
  await mount(() => h('div', [h(KeepAlive, [isShown.value ? h(Rows) : null]), h('p', 'end')]))
  await callsOf(() => (isShown.value = false))
  expect(await namesOf(() => rows.value.push('b'))).toEqual([])
  expect(await namesOf(() => (rows.value = ['b', 'c', 'a']))).toEqual([])
  await callsOf(() => (isShown.value = true))
  expect(host.text()).toBe('b\nc\na\nend')
})

it('gives pages the very elements that events name', async () => {
  const button = ref<DravoElement>()
  const heard = vi.fn()
  await mount(() => h('button', { ref: button, onClick: heard }, 'Buy'))
  await host.tap(host.find('Buy'))
  expect(heard.mock.calls[0][0].target).toBe(button.value)
})

it('goes on after a host call that failed', async () => {
  const text = ref('a')
  await mount(() => h('span', text.value))
  const { build } = Dravo.SceneBuilder.prototype
  const error = vi.spyOn(console, 'error').mockReturnValue()
  Dravo.SceneBuilder.prototype.build = () => {
    throw new Error('no host')
  }
  await callsOf(() => (text.value = 'b'))
  expect(error).toHaveBeenCalledWith(new Error('no host'))
  error.mockRestore()
  Dravo.SceneBuilder.prototype.build = build

  await callsOf(() => (text.value = 'c'))
  expect(host.text()).toBe('c')
})

it('reorders rows by moving their views', async () => {
  const rows = ref(['a', 'b', 'c', 'd'])
  await mount(() =>
    h(
      'div',
      rows.value.map((row) => h('span', { key: row }, row)),
    ),
  )
  expect(await namesOf(() => (rows.value = ['d', 'a', 'b', 'c']))).toEqual(['move', 'build'])
  expect(host.text()).toBe('d\na\nb\nc')
  await callsOf(() => (rows.value = ['c', 'x', 'd']))
  expect(host.text()).toBe('c\nx\nd')
})

it('joins the texts of an element, whatever comes and goes between them', async () => {
  const state = reactive({ isShown: false, items: [] as string[] })
  await mount(() => h('span', ['1', state.isShown ? ', 2' : null, ', 3', state.items]))
  expect(host.text()).toBe('1, 3')
  await callsOf(() => (state.isShown = true))
  expect(host.text()).toBe('1, 2, 3')
  await callsOf(() => Object.assign(state, { isShown: false, items: ['!', '?'] }))
  expect(host.text()).toBe('1, 3!?')
})

describe('inline styles', () => {
  const styleOf = (text: string) => host.find(text).props.style

  it('reach the host in its own forms', async () => {
    const backgroundImage = 'linear-gradient(45deg, #FFC793 0%, #E3A163 100%)'
    const style = {
      width: '36px',
      color: '#fff',
      height: '50%',
      'font-size': '12',
      backgroundImage,
    }
    await mount(() => h('span', { style }, 'a'))
    expect(styleOf('a')).toEqual({
      width: 36,
      color: 0xffffffff,
      height: '50%',
      fontSize: 12,
      linearGradient: {
        angle: '45',
        colorStopList: [
          { color: 0xffffc793, ratio: 0 },
          { color: 0xffe3a163, ratio: 1 },
        ],
      },
    })
  })

  it('apply although one of them is wrong, and say which', async () => {
    const error = vi.spyOn(console, 'error').mockImplementation(() => {})
    await mount(() => h('span', { style: { color: 'blurple', width: 5 } }, 'a'))
    expect(styleOf('a')).toEqual({ width: 5, color: 0xff000000 })
    expect(String(error.mock.calls[0])).toContain('Bad color value: blurple')
    error.mockRestore()
  })

  it('colour the texts inside anew, and leave them alone otherwise', async () => {
    const style = reactive({ color: 'red', width: 1 })
    await mount(() => h('div', { style: { ...style } }, [h('div', [h('span', 'a')])]))
    const [widen] = await callsOf(() => (style.width = 2))
    expect(widen[1]).toHaveLength(1)
    await callsOf(() => (style.color = 'blue'))
    expect(styleOf('a').color).toBe(0xff0000ff)
  })

  it('follow a record that is changed in place', async () => {
    const [style, text] = [reactive({ width: 1 }), ref('a')]
    // As templates are compiled: `h` would copy the record.
    const STYLE_IS_BOUND = 4
    await mount(() =>
      h('div', [createElementVNode('p', { style }, 'box', STYLE_IS_BOUND), h('p', text.value)]),
    )
    await callsOf(() => (style.width = 2))
    expect(styleOf('box').width).toBe(2)
    const [update] = await callsOf(() => (text.value = 'b'))
    expect(update[1]).toHaveLength(1)
  })

  it('give an element under v-show their display, whenever it changes', async () => {
    const state = reactive({ isShown: true, display: 'flex' as string | undefined })
    await mount(() =>
      withDirectives(h('p', { style: { display: state.display } }, 'a'), [[vShow, state.isShown]]),
    )
    await callsOf(() => (state.display = 'none'))
    expect(host.findAll('a')).toEqual([])
    await callsOf(() => (state.display = undefined))
    expect(styleOf('a').display).toBe('flex')
    await callsOf(() => (state.isShown = false))
    await callsOf(() => (state.display = 'block'))
    expect(host.findAll('a')).toEqual([])
    await callsOf(() => (state.isShown = true))
    expect(styleOf('a').display).toBe('block')
  })

  it('leave a hidden element hidden when they change', async () => {
    const state = reactive({ isShown: true, width: 1 })
    await mount(() =>
      withDirectives(h('span', { style: { width: state.width } }, 'a'), [[vShow, state.isShown]]),
    )
    await callsOf(() => (state.isShown = false))
    await callsOf(() => (state.width = 2))
    expect(host.findAll('a')).toEqual([])
    await callsOf(() => (state.isShown = true))
    expect(styleOf('a')).toMatchObject({ width: 2, display: 'flex' })
  })
})

describe('style rules', () => {
  const globals = globalThis as Record<string, any>

  const addRules = (hash: string, rules: Record<string, Record<string, unknown>>) => {
    const toDeclarations = (style: Record<string, unknown>) =>
      Object.entries(style).map(([property, value]) => ({ type: 'declaration', property, value }))
    globals.__DRAVO_VIEW_STYLES__ = Object.entries(rules).map(([selector, style]) => ({
      hash,
      selectors: [selector],
      declarations: toDeclarations(style),
    }))
  }

  it('follow the classes: another order sends nothing, another class the whole subtree', async () => {
    addRules('order', { '.on .label': { width: 7 } })
    const classes = ref('a b')
    await mount(() => h('div', { class: classes.value }, [h('span', { class: 'label' }, 'x')]))
    expect(await namesOf(() => (classes.value = 'b a'))).toEqual([])

    const [update] = await callsOf(() => (classes.value = 'b a on'))
    expect(update[1]).toHaveLength(2)
    expect(host.find('x').props.style.width).toBe(7)
  })

  it('let the later of two equals win, until its module goes', async () => {
    addRules('first', { '.twice': { width: 1 } })
    await mount(() => h('span', { class: 'twice' }, 'x'))
    addRules('second', { '.twice': { width: 2 } })
    const repaint = () => host.find('x').props.style.width
    const redraw = ref(0)
    await mount(() => h('span', { class: 'twice' }, `x${redraw.value || ''}`))
    expect(repaint()).toBe(2)
    globals.__DRAVO_VIEW_DISPOSE_STYLES__ = ['second']
    await callsOf(() => redraw.value++)
    expect(host.find('x1').props.style.width).toBe(1)
  })

  it('pass the declaration hook, with the element for its inline styles', async () => {
    addRules('hook', { '.hooked': { width: '40rpx' } })
    const beforeLoadStyle: NonNullable<DravoAppOptions['styleOptions']>['beforeLoadStyle'] =
      function (declaration) {
        const { property, value } = declaration
        if (!String(value).endsWith('rpx')) return declaration
        return { property, value: parseFloat(value) / (this instanceof DravoElement ? 4 : 2) }
      }
    await mount(() => h('span', { class: 'hooked', style: { height: '40rpx' } }, 'x'), {
      styleOptions: { beforeLoadStyle },
    })
    expect(host.find('x').props.style).toMatchObject({ width: 20, height: 10 })
  })

  it('convert "rem" by the design width', async () => {
    addRules('rem', { '.rem': { width: '1.5rem' } })
    await mount(() => h('span', { class: 'rem' }, 'x'))
    expect(host.find('x').props.style.width).toBe(75)
  })
})

describe('the status strip', () => {
  const strip = () => host.findAll(({ props }) => 'height' in props.style)[0]

  it('stands above the page, and is gone in landscape', async () => {
    await mount(() => h('div'))
    expect(strip().props.style).toMatchObject({ height: 44, backgroundColor: 0xff40b883 })
    expect(strip().parent!.children[0]).toBe(strip())

    const { width, height } = host.device.window
    Object.assign(Dravo.device.window, { width: height, height: width })
    await host.layout(strip(), { x: 0, y: 0, width: height, height: 44 })
    Object.assign(Dravo.device.window, { width, height })
    expect(strip().props.style.height).toBe(0)
  })

  it('is left out on demand', async () => {
    await mount(() => h('div'), { iPhone: { statusBar: { disabled: true } } })
    expect(strip()).toBeUndefined()
  })
})

it('forgets removed elements once the engine is idle', async () => {
  // A host's timer may pass no arguments on.
  const timer = setTimeout
  vi.stubGlobal('setTimeout', (run: () => void, delay: number) => timer(run, delay))
  onTestFinished(() => void vi.stubGlobal('setTimeout', timer))
  const idle = () => new Promise((resolve) => setTimeout(resolve, 60))
  ;(await mount(() => null)).unmount()
  await idle()
  const ofEarlierApps = countNodes()
  ;(await mount(() => h('div', [h('p', 'a'), h('p', 'b')]))).unmount()
  await idle()
  // The root element and the status strip.
  expect(countNodes() - ofEarlierApps).toBe(2)
})

it('takes over views that a server has rendered', async () => {
  // Only the framework's development build asks for these.
  for (const name of ['HTMLElement', 'SVGElement']) vi.stubGlobal(name, class {})
  const count = ref(0)
  const render = () =>
    h('div', [
      count.value ? h('p', 'new') : null,
      h('p', { onClick: () => count.value++ }, `${count.value} taps`),
    ])
  const [root, page, text] = [9001, 9002, 9003]
  const views = [
    { id: root, pId: 2000, index: 0, name: 'View', tagName: 'div', props: {} },
    { id: page, pId: root, index: 0, name: 'View', tagName: 'div', props: {} },
    { id: text, pId: page, index: 0, name: 'Text', tagName: 'p', props: { text: '0 taps' } },
  ].map((view) => ({ ...view, props: { ...view.props, inlineStyle: { width: 5 }, style: {} } }))
  const comment = { id: 9004, pId: page, index: 0, name: 'comment', props: { text: '' } }
  const app = createSSRApp({ render }, { ssrNodeList: [...views, comment] })
  app.$start(() => {})
  await host.start({ __instanceId__: 2000 })
  const scene = new Dravo.SceneBuilder(2000)
  const nodes = views.map((view): NativeNode => [view, {}])
  scene.create(nodes, true)
  scene.build()

  expect(await namesOf(() => app.mount('#root'))).toEqual(['listen', 'build'])
  await host.tap(host.find('0 taps'))
  expect(host.text()).toBe('new\n1 taps')
  expect(host.find('1 taps')).toMatchObject({ id: text, props: { style: { width: 5 } } })
  expect(host.find('new').id).toBeGreaterThan(comment.id)
})

it('starts anew when the host asks again', async () => {
  const unmounted = vi.fn()
  const app = createApp({ unmounted, render: () => h('span', 'a') })
  const answer = app.$start()
  await host.start({ __instanceId__: 1010, page: 'a' })
  expect(await answer).toMatchObject({ rootViewId: 1010, superProps: { page: 'a' } })
  app.mount('#root')
  await host.start({ __instanceId__: 1020 })
  expect(unmounted).toHaveBeenCalledOnce()
})
