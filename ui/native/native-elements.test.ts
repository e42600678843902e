/*
 * Mounts the components that nativeElementPlugin registers on a simulated iOS host and checks what
 * reaches the host's views: the JSON of a rich text, the style of a mask and the calls that remove
 * a view or play an animation.
 */
import { beforeEach, expect, it } from 'vitest'
import { host } from '@/host/test/ios'
import { createApp } from '@/renderer'
import { uniStyleTransform } from '@/compat'
import { createPinia } from 'pinia'
import { h, ref, resolveComponent } from 'vue'
import { nativeElementPlugin } from '.'

beforeEach(host.reset)

/**
 * Finds the component by its registered name, which Vue also matches in kebab case:
 * "rich-text-view" gives RichTextView. The lookup has to happen inside render. Returns the mounted
 * instance, filled in only once the host has started, so that tests can call its methods.
 */
async function mount(name: string, props: Record<string, unknown>) {
  const view = ref()
  const render = () => h(resolveComponent(name), { ref: view, ...props }, { default: () => [] })
  const app = createApp({ render }, { styleOptions: { beforeLoadStyle: uniStyleTransform } })
  app.use(createPinia()).use(nativeElementPlugin)
  app.$start(() => app.mount('#root'))
  await host.start()
  return view.value
}

it('describes a rich text to the host and grows to the height it answers', async () => {
  // Mixes forms that servers send: a size as text, a width with a unit, and a run of type "video",
  // which is left out of the result. The frozen tag makes any attempt to write to the input throw.
  const json = {
    isBold: true,
    size: '28',
    content: [
      { type: 'text', props: { content: '+1.23%', color: 'red', isNumber: true } },
      { type: 'video', props: {} },
      { type: 'img', props: { src: '//cdn/a.png', width: '20px', height: 12 } },
    ],
    tag: [{ text: 'New', theme: 'blue' }, Object.freeze({ icon: 'gift' })],
  }
  await mount('rich-text-view', { json })

  const text = host.find({ name: 'RichText' })
  expect(text.props).toMatchObject({ maxLine: 1, ellipsize: 'end' })
  expect(JSON.parse(text.props.children).children).toEqual([
    {
      type: 'text',
      content: {
        text: '+1.23%',
        typeFace: 1,
        textColor: '#f5222d',
        textFamily: 'ZEDUDIR',
        textSize: 28,
        clickable: false,
      },
    },
    { type: 'image', content: { src: '//cdn/a.png', width: 20, height: 12, clickable: false } },
    {
      type: 'tag',
      content: {
        text: { text: 'New', textSize: 22, textColor: '#2470EB', typeFace: 0, clickable: false },
        backgroundColor: '#e9f0fd',
        radius: 4,
        margin: { left: 16 },
        padding: { right: 8, left: 8, top: 6, bottom: 6 },
        clickable: false,
      },
    },
    {
      type: 'tag',
      content: {
        img: { width: 24, height: 24, clickable: false, src: expect.stringMatching(/^data:/) },
        backgroundColor: '#ededed',
        radius: 4,
        margin: { left: 8 },
        padding: { right: 8, left: 8, top: 6, bottom: 6 },
        clickable: false,
      },
    },
  ])

  // The host answers with realHeight, which the plugin's processEventData hands on as height; the
  // element around the text then takes it as its own.
  await host.fire(text, 'viewheightready', { realHeight: 42 })
  expect(text.parent!.props.style.height).toBe(42)
})

it('shows one line of a rich text that leaves out what it may', async () => {
  // Without a usable size the run has no textSize at all, and missing content becomes an empty
  // text.
  await mount('rich-text-view', { json: { size: '', lineClamp: '', content: [{ type: 'text' }] } })
  const { children, maxLine } = host.find({ name: 'RichText' }).props
  expect(maxLine).toBe(1)
  expect(JSON.parse(children).children[0].content).toEqual({
    text: '',
    typeFace: 0,
    textColor: '#000000',
    clickable: false,
  })
})

it('covers the window with a mask while it shows, and takes it away', async () => {
  const mask = await mount('mask', { mid: 7, isShow: true })
  const view = host.find({ name: 'FixedView' })
  expect(view.props.style).toEqual({
    mid: 7,
    backgroundColor: 0x7a000000,
    width: 375,
    height: 812,
    position: 'absolute',
  })
  // Closing removes the view by a direct call to the host with its id.
  mask.close()
  expect(host.calls).toContainEqual(['ui.removeSelf', view.id, []])
})

it.each([
  [0, [['ui.play', expect.any(Number), []]]],
  [1, []],
])('plays an animation by hand with autoPlay %i', async (autoPlay, calls) => {
  const lottie = await mount('lottie', { src: 'https://cdn/a.json', autoPlay })
  // Forgets the calls made while mounting, so that only what play() causes is compared. With
  // autoPlay 1 it must cause none.
  host.calls.length = 0
  lottie.play()
  expect(host.calls).toEqual(calls)
})
