/*
 * Mounts the widget sheet alone on the simulated host and checks its slides, its button and its
 * reports. `open` gives the sheet a reactive window store, which it closes through `setWindow` and
 * which a test can open again by setting `widget`. What happened is then read from the calls,
 * views and reports that the host recorded.
 */
import { expect, test } from 'vitest'
import { reactive } from 'vue'
import { host } from '@/host/test/ios'
import { opened, pass, showAlone, shown } from '@/tools/checks/fixtures/feed'
import WidgetSheet from './widget-sheet.vue'

async function open(slides: string[]) {
  const windows = reactive({
    widget: true,
    autoWidget: false,
    setWindow: (_: string, isOn: boolean) => (windows.widget = isOn),
  })
  const texts = { title: '标题', subtitle: '说明', buttonText: '添加' }
  await showAlone(WidgetSheet, { windows, guide: { ...texts, type: 'a', slides, statPrefix: 'p' } })
  return windows
}

/**
 * The page numbers of the `ui.setPage` calls, in order. A drag arrives as `pageselected` and adds
 * one too: 1 by itself, 0 after the drag, 1 after the dot.
 */
const turns = () => host.calls.filter(([name]) => name === 'ui.setPage').map(([, , [to]]) => to)

test('moves on once by itself, follows dots and drags, and opens at the first slide again', async () => {
  const windows = await open(['one', 'two'])
  // One ms short of the first turn. The long wait after it proves that no second turn follows.
  await pass(1999)
  expect(turns()).toEqual([])
  await pass(10_000)
  expect(turns()).toEqual([1])
  await host.fire(host.find({ name: 'ViewPager' }), 'pageselected', { position: 0 })
  await host.tap(host.find({ accessibilityLabel: '第2张' }))
  expect(turns()).toEqual([1, 0, 1])

  await host.fire(host.find({ name: 'Modal' }), 'requestclose')
  expect(shown()).toEqual([])
  windows.widget = true
  await pass(0)
  expect(host.find({ name: 'ViewPager' }).props.initialPage).toBe(0)
})

test('one slide stands still; the button reports, closes, and opens the guide page', async () => {
  await open(['one'])
  await pass(3000)
  expect([turns(), host.findAll({ accessibilityLabel: '第1张' })]).toEqual([[], []])
  await host.tap(host.find('添加'))
  // The sheet is gone at once, but the guide page comes only during the wait below.
  expect([shown(), opened()]).toEqual([[], []])
  await pass(5000)
  expect(opened()).toEqual([expect.stringContaining('/h5/v6/pages/finance-tools/app-guide/index')])
  const reports = host.reports.filter(([text]) => text.includes('c-sheet-pop'))
  expect(reports.map(([text, { v1 }]) => [text, v1]).sort()).toEqual([
    ['click: p.c-sheet-pop.confirm_btn', 'app_widget_guide_click_pop'],
    ['exposure: p.c-sheet-pop.all', 'app_widget_guide_click_pop'],
  ])
})
