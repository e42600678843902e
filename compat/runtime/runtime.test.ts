/*
 * Checks the page model from inside a page: order of hooks, lookup of components, merged options,
 * press colours and the routing of an embedding's events. `startInstance` catches the page's
 * component while it is created, so that tests can call its members directly; the other tests need
 * only the host.
 */
import { expect, it, vi } from 'vitest'
import { h, type Component } from 'vue'
import { startPage } from '@/tools/checks/fixtures/framed-page'

/** Starts a page and gives its component, too. */
async function startInstance(options: Component, ...more: Parameters<typeof startPage>[1][]) {
  let page: any
  const mixins = [
    {
      created() {
        page = this
      },
    },
  ]
  // The catching mixin sits in `extends`, so that a test's own `mixins` do not overwrite it.
  return { ...(await startPage({ extends: { mixins }, ...options }, ...more)), page }
}

it('runs the hooks of the app, the page and what lies in it', async () => {
  const log: string[] = []
  const note = (text: string) => () => void log.push(text)
  const { app, host } = await startPage(
    {
      mixins: [{ onShow: note('mixin shown') } as Component],
      onLoad(this: any) {
        log.push(`loaded ${this.$mp.page.route}`)
      },
      onReady: note('ready'),
      onShow: ({ path }: { path: string }) => void log.push(`shown ${path}`),
      onUnload: () => {
        log.push('unloaded')
        throw new Error('broken page')
      },
    },
    { app: { onShow: note('app shown') } },
  )
  const since = () => log.splice(0)
  expect(since()).toEqual(['loaded pages/sample/index', 'ready'])
  // A plain show goes to the page and passes over the app's root; with `isAppAction` the root
  // hears it too, and first, as it was created first.
  await host.appEvent('onShow')
  expect(since()).toEqual(['mixin shown', 'shown pages/sample/index'])
  await host.appEvent('onShow', { isAppAction: true })
  expect(since()).toEqual(['app shown', 'mixin shown', 'shown pages/sample/index'])

  app.config.errorHandler = () => {}
  // The page's `onUnload` throws here, yet its callbacks are removed all the same, so the show
  // that follows adds nothing to the log.
  app.unmount()
  await host.appEvent('onShow', { isAppAction: true })
  expect(since()).toEqual(['unloaded'])
})

it('lets the components of a page find its record and each other', async () => {
  const card = { render: () => h('div', { class: 'card' }) }
  const row = () => h(card, { id: 'second' })
  const { page } = await startInstance(
    {
      // `onLoad` runs at `created`, before the page has rendered, so there is no card to find yet.
      onLoad(this: any) {
        this.tooEarly = this.selectAllComponents('.card')
      },
      render: () => h('div', [h(card), h(row)]),
    },
    { url: '/?name=%25E5%259F%25BA&rate=5%25' },
  )
  // The router decodes `%25E5%259F%25BA` to `%E5%9F%BA`, and the record decodes that to 基. For
  // `rate` the router already gives `5%`, which cannot be decoded again and is kept.
  expect(page.$page).toMatchObject({ id: 1, options: { name: '基', rate: '5%' } })
  expect(page.tooEarly).toEqual([])
  const cards = page.selectAllComponents('.card')
  expect(cards.map(({ $page }: any) => $page)).toEqual([page.$page, page.$page])
  expect(page.selectComponent('#second')).toBe(cards[1])
})

it('joins what a page and its mixins declare for mini programs', async () => {
  const mpOptions = (name: string) => ({ data: { [name]: 1 }, externalClasses: [name], path: name })
  const { page } = await startInstance({
    mixins: [{ mpOptions: mpOptions('a') } as Component],
    mpOptions: mpOptions('b'),
  })
  // Records and class lists are joined, but of two paths the component's own wins.
  expect(page.$options.mpOptions).toEqual({
    data: { a: 1, b: 1 },
    externalClasses: ['a', 'b'],
    path: 'b',
  })
})

it('shows that a row is pressed, wherever in it the finger is', async () => {
  const { host } = await startPage(
    {
      render(this: any) {
        const touches = { onTouchstart: this.setActiveBgc, onTouchend: this.setCommonBgc }
        return h('div', { ...touches, 'data-active_style': { opacity: 0.5 } }, [h('p', 'Row')])
      },
    },
    { config: { globalStyle: { activeBgColor: '#f2f2f2' } } },
  )
  const label = host.find('Row')
  // The touch starts on the label, but the colour goes to the row that listens. `#f2f2f2` becomes
  // a number with full opacity in front, 0xfff2f2f2.
  await host.fire(label, 'touchstart')
  expect(label.parent!.props.style).toMatchObject({ backgroundColor: 0xfff2f2f2, opacity: 0.5 })
  await host.fire(label, 'touchend')
  expect(label.parent!.props.style.backgroundColor).toBe(0xffffffff)
})

it('routes the events of an embedding to hooks and waiting callbacks', async () => {
  const [onAppShow, onShow, onReachBottom, onPageShown, observer] = [1, 2, 3, 4, 5].map(() =>
    vi.fn(),
  )
  const { page, ...compat } = await startInstance(
    { onShow, onReachBottom },
    { app: { onShow: onAppShow } },
  )
  const { UniServiceJSBridge: service, UniViewJSBridge: view } = compat
  const pages = { getApp: getApp!, getCurrentPages: () => [page] }
  compat.initGlobalOn(service.on, pages)
  compat.initGlobalSubscribe(service.subscribe, pages)

  view.subscribe('onPageShow', (_, id) => onPageShown(id))
  service.emit('onAppEnterForeground')
  expect(onAppShow).toHaveBeenCalledWith({ path: 'pages/sample/index', query: {} })
  expect(onShow).toHaveBeenCalledTimes(1)
  expect(onPageShown).toHaveBeenCalledWith(1)

  // The page is left out and the id is text, so the page must be found through `parseInt('1')`.
  service.emit('view.onReachBottom', undefined, { distance: 5 }, '1')
  expect(onReachBottom).toHaveBeenCalledWith({ distance: 5 })

  const reqId = compat.createCallbacks('requestComponentObserver').push(observer)
  // The first answer arrives, the end removes the callback, and the late one finds nobody.
  for (const answer of [{ res: 'first' }, { reqEnd: true }, { res: 'late' }]) {
    view.publishHandler('onRequestComponentObserver', { reqId, ...answer })
  }
  expect(observer.mock.calls).toEqual([['first']])
})
