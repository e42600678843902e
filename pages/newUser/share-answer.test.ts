/*
 * Checks what a share answers, then waits for its report, which may reach the host only after the
 * answer has been returned.
 */
import { expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { onShareAppMessage } from './share-answer'

it('a share opens the page that greets who follows it, and is reported', async () => {
  expect(onShareAppMessage()).toMatchObject({
    path: '/pages/webview/index?from=xcx_vrn_share',
    imageUrl: expect.stringMatching(/^https:\/\/img\..*\.jpg$/),
  })
  await vi.waitFor(() => expect(host.reports.join()).toContain('public.xcx.share_all'))
})
