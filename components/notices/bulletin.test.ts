/*
 * Mounts the notice alone against a faked bulletin service and checks what it asks, shows, reports
 * and opens. A test sets the answer with `serve` before mounting, since the first request goes out
 * then; a later `serve` changes what the next request gets.
 */
import { expect, test, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { opened, pass, reported, sent, showAlone, shown } from '@/tools/checks/fixtures/feed'
import CNotice from './c-notice.vue'

// The default notice belongs to the home page, and is tested there.
const METHOD = 'QueryWebpageBulletin'
/**
 * The fake server finds its answer by this path, so it has to match the one that bulletin.ts asks.
 */
const QUERY = `/fbp/fund/v1/rivo.com.kelmora.quarn.fubulletin.query.ao.facade.FubulletinQueryAoService.${METHOD}`

/**
 * The answer is spread last, so a test can replace the successful retcode with a failing one.
 */
const serve = (answer: object) =>
  (host.server.services[QUERY] = () => ({ retcode: '0', ...answer }))

// The bulletin's own url wins over its page of details, which needs both `has_text` and an id.
// With neither there is nothing to open and no image, yet the tap is still reported.
test.each([
  [{ url: '/a/b', has_text: true, bulletin_id: '8' }, ['/a/b']],
  [{ has_text: true, bulletin_id: '8' }, ['/notice/notice-info?bulletin_id=8']],
  [{ has_text: true }, []],
])('a tap on a bulletin with %j is reported and opens %j', async (fields, links) => {
  serve({ title: '休市安排', ...fields })
  await showAlone(CNotice, {})
  expect(host.findAll({ name: 'Image' })).toHaveLength(links.length)
  await host.tap(host.find('休市安排'))
  await pass(1000)
  expect(reported('click', 'c-notice.show').map(({ v1 }) => v1)).toEqual([
    (fields as { bulletin_id?: string }).bulletin_id,
  ])
  expect(opened()).toEqual(links.map((link) => expect.stringContaining(link)))
})

test('asks for its page, and shows no default where that is no key page', async () => {
  host.choose({ startParams: { fund_code: '910201', partner_id: '19' } })
  serve({ retcode: '1', title: '过期' })
  await showAlone(CNotice, { customReqParam: { fund_code: '', scene: 2 } })
  expect(sent(METHOD)).toMatchObject([
    {
      path: '/pages/sample/index',
      front_channel_id: 4,
      app_type: 2,
      fund_code: '',
      spid: '19',
      scene: 2,
    },
  ])
  // The failed retcode discards the title, and the path asked for is not among the key pages, so
  // no default steps in.
  expect(shown()).toEqual([])
})

test('may ask again on later shows, 10 s apart, and goes when the bulletin has', async () => {
  const onNoticeChange = vi.fn()
  serve({ title: '休市安排' })
  await showAlone(CNotice, { useShow: true, onNoticeChange })
  serve({ title: '' })
  const counts = []
  // The shows come 1000, 10999 and 11000 ms after mounting. The first one asks; the second is 9999
  // ms after that and is held back; one more millisecond completes the 10 s.
  for (const wait of [1000, 9999, 1]) {
    await pass(wait)
    await host.appEvent('onShow')
    counts.push(sent(METHOD).length)
  }
  expect(counts).toEqual([2, 2, 3])
  expect(onNoticeChange.mock.calls.flat()).toEqual([true, false, false])
  expect(shown()).toEqual([])
})

test('a fixed notice asks nothing', async () => {
  await showAlone(CNotice, { noticeTitle: '今晚升级', useShow: true })
  await host.appEvent('onShow')
  expect([shown(), sent(METHOD)]).toEqual([['今晚升级'], []])
})
