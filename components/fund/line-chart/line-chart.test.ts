/*
 * Lets the pictures of two line charts fail again and again, and checks which addresses they ask
 * for and where the failures are reported. The plain chart reports each failure as an exposure,
 * the visitors' chart tells the monitoring instead. Both tests rest on exhaust, which fails each
 * picture until the chart draws none.
 */
import { expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { changeFeed, pass, reported, showAlone } from '@/tools/checks/fixtures/feed'
import Chart from './c-line-chart.vue'
import VisitorsChart from './visitors-line-chart.vue'

const pictures = () => host.findAll({ name: 'Image' }).map(({ props }) => props.src)

async function fail() {
  await host.fire(host.find({ name: 'Image' }), 'error', { errMsg: 'no network' })
  await pass(0)
}

/** What it has asked for until it gives up. */
async function exhaust() {
  const asked: string[] = []
  // The limit of 9 ends the loop for a chart that would never give up.
  while (pictures().length && asked.length < 9) {
    asked.push(...pictures())
    await fail()
  }
  return asked.map((address) => address.replace(/.*createUpDownLine\//, ''))
}

const told = () =>
  host.calls.filter(([name]) => name === 'Wardel.reportEvent').map(([, event]) => event)

it('asks for its picture three times, and reports each failure', async () => {
  await showAlone(Chart, { fundCode: '000001', width: 44, data: [{ x: 1 }], color: '#fff' })
  expect(host.findAll({ color: '#fff' })).toEqual([])
  const file = '000001_365_300_300_default.png'
  // The first address is bare; only the retries carry a count, which makes each address a new one.
  expect(await exhaust()).toEqual([file, `${file}?_t=1`, `${file}?_t=2`])
  const failures = [1, 2, 3].map((v1) => ({ v1, v2: expect.stringContaining(file) }))
  expect(reported('exposure', 'public.error.lineretry')).toMatchObject(failures)
  expect(told()).toEqual([])
})

it('asks for visitors by size and time, and tells the monitoring of failures', async () => {
  // This is 09:38 at UTC+8. The stamp expected below, 20251201093, is that time cut off after the
  // tens of its minutes.
  vi.setSystemTime(new Date('2025-12-01T01:38:05Z'))
  await showAlone(VisitorsChart, { fundCode: '000001', days: '30', width: 88 })
  await pass(0)
  const file = '000001_30_150_150_default.png?_t='
  expect(await exhaust()).toEqual([0, 1, 2].map((count) => `${file}${count}_20251201093`))
  // Three failures give three events with a rising v1, and giving up adds one more with the
  // message of the last error.
  expect(told()).toMatchObject([
    ...[1, 2, 3].map((v1) => ({
      name: 'public-error-lineretry',
      ext3: expect.stringContaining(`{"v1":${v1},"v2":"https://`),
    })),
    { logtype: 'onerror', logcode: 'imgerror', info: '图片加载错误', desc: 'no network' },
  ])

  // The count goes on from 3 for the new fund instead of starting over, and a single failure is
  // now enough to make the chart give up. The greater width asks for 300 instead of 150.
  await changeFeed({ fundCode: '000002', width: 240 })
  await pass(0)
  expect(await exhaust()).toEqual(['000002_30_300_300_default.png?_t=3_20251201093'])
})
