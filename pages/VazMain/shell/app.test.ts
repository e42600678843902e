/*
 * Checks the shell's App with a bare component in place of the real page. Its hooks only note
 * their calls in heard, which starts empty whenever the page is loaded, so an index in that list
 * stands for the order of the calls. The tests then use the cache functions that those hooks were
 * given.
 */
import { expect, it } from 'vitest'
import { choosePage, comeBack, host, pass, revisit, visit } from '@/tools/checks/fixtures/visits'

type Heard = [hook: string, record: any]

/** What the page was called with, each time on itself. */
let heard: Heard[]

/**
 * It returns a plain function because an arrow would not get the component as "this"; the labels
 * then read like "page.onShow".
 */
const hear = (hook: string) =>
  function (this: { name: string }, record: unknown) {
    heard.push([`${this.name}.${hook}`, record])
  }

choosePage(async () => {
  heard = []
  const { createApp } = await import('@/renderer')
  const { default: App } = await import('./app.vue')
  const hooks = ['onCgiCache', 'onLocalCache', 'onShow', 'onHide']
  const app = createApp(App, { appName: 'Demo' })
  app.component('vaz-main', {
    data: () => ({ name: 'page' }),
    render: () => null,
    ...Object.fromEntries(hooks.map((hook) => [hook, hear(hook)])),
  })
  app.$start(() => void app.mount('#root'))
})

it('the page keeps values for itself, and one record for its next start', async () => {
  await visit()
  expect(heard.map(([hook]) => hook)).toEqual(['page.onCgiCache', 'page.onLocalCache'])
  const [[, { set }], [, { data, update }]] = heard
  expect(data).toBeNull()
  set('list', [1], 1000)
  update('kept')
  expect(host.store.get('MBP_LOCAL_CACHE_pages-vaz-main-index')).toContain('"value":"kept"')

  await pass(1000)
  await comeBack()
  const [, { cache, diskData }] = heard.at(-1)!
  expect([heard.at(-2)![0], cache.get('list'), diskData]).toEqual(['page.onHide', [1], 'kept'])
  // The lifetime of 1000 ms includes its end: the value is there after 1000 and gone after 1001.
  await pass(1)
  expect(cache.get('list')).toBeNull()

  await revisit()
  expect(heard[1][1].data).toBe('kept')
  // The kept record has a limit too: three minutes later the next start gets null.
  await pass(180_000)
  await revisit()
  expect(heard[1][1].data).toBeNull()
})

it('the page hears of a record that nobody can read as of none', async () => {
  await visit({
    prepare: () => host.store.set('MBP_LOCAL_CACHE_pages-vaz-main-index', '{broken'),
  })
  expect(heard[1]).toMatchObject(['page.onLocalCache', { data: null }])
})
