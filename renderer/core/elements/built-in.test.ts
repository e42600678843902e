import { expect, it } from 'vitest'
import { host } from '@/host/test/android'
import { createApp, getTagComponent, registerElement } from '@/renderer'
import { h } from 'vue'

type Props = Record<string, unknown>

async function show(tag: string, attributes: Props) {
  const app = createApp({ render: () => h(tag, attributes) })
  app.$start(() => app.mount('#root'))
  await host.start()
  return host.findAll(() => true).at(-1)!
}

const FIELD = { underlineColorAndroid: 0, style: { padding: 0, color: 0xff000000 } }

it.each<[tag: string, attributes: Props, name: string, props: Props]>([
  [
    'div',
    { role: 'tab', 'aria-checked': true, 'aria-busy': false, onInterceptTouchEvent: true },
    'View',
    {
      accessibilityRole: 'tab',
      accessibilityState: { checked: true, busy: false },
      onInterceptTouchEvent: true,
      style: {},
    },
  ],
  [
    'div',
    { style: 'overflow-x: scroll' },
    'ScrollView',
    { horizontal: true, style: { overflowX: 'scroll', flexDirection: 'row' } },
  ],
  [
    'div',
    { style: 'display: flex; background-image: url(assets/a.png)' },
    'View',
    {
      style: { display: 'flex', flexDirection: 'row', backgroundImage: 'dvfile://./assets/a.png' },
    },
  ],
  [
    'img',
    { placeholder: 'assets/a.png' },
    'Image',
    { defaultSource: 'dvfile://./assets/a.png', style: { backgroundColor: 0 } },
  ],
  ['ul', { numberOfRows: 3 }, 'ListView', { style: { flex: 1 } }],
  ['p', { text: '  a\\u4e2d  ' }, 'Text', { text: 'a中', style: { color: 0xff000000 } }],
  ['a', { href: '//far.away' }, 'Text', { href: '', text: '', style: { color: 0xff0000ee } }],
  [
    'input',
    { type: 'number', value: 5, maxlength: 6, caretColor: 'red', multiline: true },
    'TextInput',
    {
      ...FIELD,
      keyboardType: 'numeric',
      defaultValue: '5',
      maxLength: 6,
      'caret-color': 0xffff0000,
      numberOfLines: 1,
      multiline: false,
    },
  ],
  [
    'textarea',
    { rows: 3, disabled: '', placeholderTextColor: 'blurple' },
    'TextInput',
    { ...FIELD, numberOfLines: 3, editable: false, multiline: true },
  ],
  [
    'iframe',
    { src: 'about:blank' },
    'WebView',
    { source: { uri: 'about:blank' }, method: 'get', userAgent: '', style: {} },
  ],
])('<%s> with %j is a %s', async (tag, attributes, name, props) => {
  const view = await show(tag, attributes)
  expect([view.name, view.props]).toEqual([name, props])
})

it('takes tags of a page, but keeps its own', async () => {
  const defaultNativeProps = { kind: (element: { tagName: string }) => element.tagName }
  registerElement('FixedView', { component: { name: 'Fixed', defaultNativeProps } })
  registerElement('div', { component: { name: 'Other' } })
  expect(await show('fixed-view', {})).toMatchObject({
    name: 'Fixed',
    props: { kind: 'fixed-view' },
  })
  expect(getTagComponent('DIV')!.name).toBe('View')
})

it('has no status strip on Android', async () => {
  await show('p', {})
  expect(host.findAll(() => true).map(({ tagName }) => tagName)).toEqual(['', 'div', 'p'])
})
