/*
 * Exercises dialogs, toasts, sheets, the error box and the offer to write feedback against a
 * simulated Android host. Before each test a fresh page starts under fake timers. A test then
 * sends a message or request, lets the page draw, and compares the visible text, the reports and
 * the calls that reached the host.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { h, ref } from 'vue'
import { host } from '@/host/test/android'
import { request, showErrorBox } from '@/vrn-api/app/request'
import { sampleBundle } from '@/tools/checks/fixtures/sample-bundle'
import { NOTICES } from '@/vrn-api/base/bundle'
import { hideToast, showModal, showToast } from '@/vrn-api/common/notices'
import { startPage } from '../../start-page'
import ActionSheet from './action-sheet.vue'
import CGlobalFeedback from '../../widgets/c-global-feedback.vue'

const SITE = 'https://www.kelmorawm.example.com'
const REFUSED = '/sample/refused.cgi'
/**
 * Passed to a request to have its failure shown; the first test checks that without it the page
 * stays empty.
 */
const LOUD = { ignoreError: false }

/**
 * The sheet's state lives outside the page and is not reset between tests, so a test has to set
 * both refs through open() and leave the sheet closed.
 */
const isSheetShown = ref(false)
const sheetProps = ref<Record<string, unknown>>({})
const Page = {
  render: () =>
    h(ActionSheet, {
      isShow: isSheetShown.value,
      onDialogClose: () => (isSheetShown.value = false),
      ...sheetProps.value,
    }),
}

// Fake timers come first, so that timers set while the page starts are already under the control
// of pass().
beforeEach(async () => {
  vi.useFakeTimers()
  host.reset()
  for (const level of ['log', 'warn', 'error'] as const) vi.spyOn(console, level).mockReturnValue()
  startPage({
    ...sampleBundle,
    hasFrame: false,
    overlays: [...NOTICES, 'c-global-feedback'],
    page: Page,
    components: { 'c-global-feedback': CGlobalFeedback },
  })
  await host.start()
})

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/**
 * Moves the fake clock, running due timers and the promises between them, and then lets the page
 * draw. With 0 it runs only what is due at once.
 */
const pass = async (ms: number) => {
  await vi.advanceTimersByTimeAsync(ms)
  await settle()
}
/** Lets the page draw what has changed. */
const settle = () => host.appEvent('nothing')

async function press(text: string) {
  await host.tap(host.find(text))
  await settle()
}

/**
 * Matches by the end of the text, because a report starts with its kind: "click: " and "exposure:
 * " of the same name are both found.
 */
const reports = (name: string) => host.reports.filter(([text]) => text.endsWith(name))
/** The host gets addresses encoded. */
const opened = () =>
  host.calls.filter(([name]) => name === 'yg.navigateTo').map(([, { url }]) => decodeURI(url))

describe('a server that refuses', () => {
  it('is shown on demand only, and reported once', async () => {
    await request(REFUSED)
    await settle()
    expect(host.text()).toBe('')

    await request(REFUSED, {}, LOUD)
    await settle()
    expect(host.text()).toBe('提示\n[123]操作太频繁\n确认')
    // For arrays toMatchObject also compares the length, so this proves that the silent refusal
    // before it reported nothing.
    expect(reports('v6errbox')).toMatchObject([
      ['exposure: public.check.v6errbox', { v1: '123', v2: '操作太频繁', v3: '' }],
    ])
    await press('确认')
    expect(host.text()).toBe('')
  })

  it('offers its link on the confirm button', async () => {
    await request('/sample/refused-with-link.cgi', {}, LOUD)
    await settle()
    expect(host.text()).toBe('温馨提示\n操作太频繁\n确定\n查看原因')
    await press('查看原因')
    expect(opened()).toEqual([`${SITE}/h5/v6/pages/help/index`])
    expect(host.text()).toBe('')
  })

  it.each([
    ['/pages/help/index', '确定\n查看详情'],
    ['short://d=sheet', '查看详情\n确定'],
  ])('names a link that has no name: %s', async (errorcode_link_url, buttons) => {
    showErrorBox({ retcode: 123, retmsg: '操作太频繁', errorcode_link_url })
    await settle()
    // Waits for modules that the box imports on demand; the settle before lets the import begin,
    // and the one after draws the result.
    await vi.dynamicImportSettled()
    await settle()
    expect(host.text()).toBe(`温馨提示\n操作太频繁\n${buttons}`)
    await press('查看详情')
    expect(opened()).toHaveLength(1)
  })

  it('copes with an answer whose link is null', async () => {
    const onConfirm = vi.fn()
    // The cast gets a null past the type, as an answer from a server could hold one. The button
    // keeps its name and runs onConfirm, but no page opens.
    const link = { errorcode_link_name: '重试', errorcode_link_url: null as never }
    showErrorBox({ retcode: 1, retmsg: '失败', ...link, onConfirm })
    await settle()
    await press('重试')
    expect(onConfirm).toHaveBeenCalledOnce()
    expect(opened()).toEqual([])
  })

  it('leads to the guide from a sheet, whose other button only closes it', async () => {
    const box = {
      retcode: 123,
      retmsg: '请先核实身份',
      errorcode_link_name: '去核实',
      errorcode_link_url: 'short://d=sheet&x=1',
    }
    showErrorBox(box)
    await settle()
    await vi.dynamicImportSettled()
    await settle()
    expect(host.text()).toBe('温馨提示\n请先核实身份\n去核实\n确定')
    await press('确定')
    expect(host.text()).toBe('')
    expect(opened()).toEqual([])

    showErrorBox(box)
    // No wait for imports here: what the first showing loaded is still in memory.
    await settle()
    await press('去核实')
    const guide = `${SITE}/h5/v6/pages/basic-product/intercept/flow-block-guide`
    expect(opened()).toEqual([`${guide}?code=123&d=sheet&x=1`])
  })
})

it.each([
  [() => new Response('', { status: 500 }), '[500]网络出了点小问题，请稍候重试'],
  [() => Promise.reject(new Error('Network Error')), ''],
])('a call that fails with %s shows "%s"', async (service, text) => {
  host.server.services['/a.cgi'] = service
  // The call itself may reject; that is swallowed, since only what people see matters here.
  await request('/a.cgi', {}, LOUD).catch(() => {})
  await settle()
  expect(host.text()).toBe(text)
})

it('shows what a page says while it is created, and stops listening when it goes', async () => {
  // Unmounting the page that beforeEach started makes its notices unsubscribe, so the two messages
  // after it must find no listener.
  getApp!().$.appContext.app.unmount()
  showModal({ content: 'late' })
  showToast({ content: 'late' })
  await pass(0)
  // A dialog that still listened would log its text to the host as desc, which is what this looks
  // for.
  expect(host.calls.filter(([, fields]) => fields?.desc === 'late')).toEqual([])

  // The message is sent from the created hook, before the page has drawn anything, and must still
  // appear.
  const page = { created: () => showErrorBox({ retcode: 7, retmsg: '太早' }), render: () => null }
  startPage({
    ...sampleBundle,
    route: { ...sampleBundle.route, pagePath: 'pages/other/index' },
    hasFrame: false,
    overlays: NOTICES,
    page,
  })
  await host.start()
  expect(host.text()).toContain('[7]太早')
})

it('shows a toast for 3 s from its own start', async () => {
  showToast({ content: 'one' })
  await pass(1000)
  showToast({ content: 'two', type: 'success' })
  // The first toast would end 3000 ms after its start, which is 2000 ms into the second. That the
  // second still shows at 2999 ms proves that the older timer no longer counts; one more
  // millisecond ends it.
  await pass(2999)
  expect(host.text()).toMatch(/^.\ntwo$/u)
  await pass(1)
  expect(host.text()).toBe('')
})

describe('a dialog', () => {
  it('takes messages for its own page only, and logs each text once', async () => {
    showModal({ content: 'elsewhere' }, '/pages/other/index')
    // A message may name the page it is for. This one names the running page and the next names
    // none; both arrive, yet their common text is logged once.
    showModal({ content: 'one' }, `/${sampleBundle.route.pagePath}`)
    showModal({ content: 'one' })
    await settle()
    expect(host.text()).toBe('one\n确认')
    const logs = host.calls.filter(([, fields]) => fields?.logcode === 'component-modal-show')
    expect(logs).toMatchObject([[expect.any(String), { desc: 'one' }]])
  })

  it('stays when its action fails', async () => {
    showModal({ content: 'one', onConfirm: () => JSON.parse('') })
    await settle()
    await press('确认')
    expect(host.text()).toContain('one')
  })

  it('runs its own actions only', async () => {
    const [first, second] = [vi.fn(), vi.fn()]
    showModal({ content: 'one', onConfirm: first })
    // Replaces the first dialog before anything is drawn. It has a cancel button because of
    // onCancel, but no confirm action, so pressing "Yes" must run neither function, least of all
    // the one left from the first dialog.
    showModal({ content: 'two', onCancel: second, confirmText: 'Yes' })
    await settle()
    expect(host.text()).toBe('two\n取消\nYes')
    await press('Yes')
    expect(host.text()).toBe('')
    expect(first).not.toHaveBeenCalled()
    expect(second).not.toHaveBeenCalled()
  })

  it('gives way to one that its action shows', async () => {
    // The action opens a new dialog while the old one is closing; that closing must not take the
    // new one away.
    showModal({ content: 'one', onConfirm: () => showModal({ content: 'two' }) })
    await settle()
    await press('确认')
    expect(host.text()).toBe('two\n确认')
  })

  it('closes by a tap beside it only where allowed, and reports its texts', async () => {
    const options = { title: 'T', content: 'C', confirmText: 'OK', commonStatConf: { id: 1 } }
    // The area around the dialog is found by the name under which its closing is reported. It is
    // looked up anew for each tap, as the dialog is shown twice.
    const beside = () => host.find({ 'data-stat': 'public.public_parts.showbox_close' })
    showModal(options)
    await settle()
    await host.tap(beside())
    expect(host.text()).toContain('OK')
    await press('OK')
    expect(reports('showbox_right')).toMatchObject([
      ['click: public.public_parts.showbox_right', { v1: 'OK', v2: 'T', v3: 'C', v4: '', id: 1 }],
    ])

    showModal({ ...options, isMaskClose: true })
    await settle()
    await host.tap(beside())
    await settle()
    expect(host.text()).toBe('')
    // The reports are not cleared in between, so the count covers both dialogs.
    expect(reports('showbox_close')).toHaveLength(2)
  })
})

describe('after two failures', () => {
  const TROUBLE = '系统繁忙，请稍后再试'
  const OFFER = '仍然遇到问题？'

  // Fails once by toast and, after the gap in milliseconds, once by dialog. The dialog puts a code
  // before the same text and must still count as a failure. Confirming it clears the page, so that
  // only the offer can remain.
  async function failTwice(gap: number) {
    showToast({ content: TROUBLE, duration: 0 })
    await pass(gap)
    showModal({ content: `[1]${TROUBLE}` })
    await settle()
    await press('确认')
    await pass(0)
  }

  it('within a minute people can write to us', async () => {
    await failTwice(59000)
    expect(host.text()).toContain(OFFER)
    await press('去反馈')
    expect(host.text()).toBe('')
    const [url] = opened()
    // Given a string, toMatch looks for it as a substring, so the dots and the question mark are
    // literal here.
    expect(url).toMatch(`${SITE}/h5/v6/pages/discussion/main/topic/index?topic_id=topic`)
    // The placeholder stays encoded because it was encoded as a query value before the whole
    // address was; opened() undoes only the outer layer.
    expect(url).toMatch(/&autopost=1&placeholder=%E6%AC%A2[%\dA-F]+&input_scene=feedback$/)
  })

  it('they may decline, and then it takes two more', async () => {
    await failTwice(1000)
    await host.tap(host.find({ 'data-stat': 'c-global-feedback.exit_feedback' }))
    // One further failure after declining brings no offer, which shows that the count began anew.
    // The 3000 ms let the toast itself disappear.
    showToast({ content: TROUBLE })
    await pass(3000)
    expect(host.text()).toBe('')
    expect(opened()).toEqual([])
    expect(reports('exit_feedback')).toHaveLength(1)
    expect(reports('feedback_entrance')).toEqual([])
  })

  it('further apart, or of which one was hidden at once, nothing more happens', async () => {
    await failTwice(61000)
    expect(host.text()).toBe('')
    // Comes right after the dialog of failTwice, so the two would make a pair within a minute if a
    // toast hidden at once were counted.
    showToast({ content: TROUBLE })
    hideToast()
    await pass(3000)
    expect(host.text()).toBe('')
  })
})

describe('a sheet', () => {
  const dialog = () => host.find({ name: 'Modal' })
  async function open(props = {}) {
    sheetProps.value = { title: 'More', closeStat: 'sheet.close', showStat: 'sheet.show', ...props }
    isSheetShown.value = true
    await settle()
  }

  it('closes by the back key, and reports that', async () => {
    await open()
    expect(reports('sheet.show')).toHaveLength(1)
    await host.fire(dialog(), 'requestclose')
    expect(host.text()).toBe('')
    // Keeps the kind before the colon: the closing area is reported as seen first, and as clicked
    // when the back key is used.
    expect(reports('sheet.close').map(([text]) => text.split(':')[0])).toEqual([
      'exposure',
      'click',
    ])
  })

  it('closes by the dimmed page only where allowed', async () => {
    /** What lies above the panel, else the window around it. */
    function dimmed() {
      const [window] = dialog().children
      return window.children.length > 1 ? window.children[0] : window
    }
    await open()
    await host.tap(dimmed())
    expect(host.text()).toContain('More')
    // The sheet is still open from the refused tap, so this only changes its props.
    await open({ maskCanClose: true })
    await host.tap(dimmed())
    expect(host.text()).toBe('')
  })
})
