/*
 * Checks that batches drain the shared queue in order and respect their capacity.
 */
import { expect, it } from 'vitest'
import { QvsQueueStore } from './bounded-queue'

it('hands out waiting reports oldest first, at most eight at a time', () => {
  const reports = Array.from({ length: 12 }, (_, id) => ({ id }))
  for (const report of reports) QvsQueueStore.getQvsQueue().enqueue(report)
  // Of 12 reports the request for 20 is capped at 8, the next takes 3, the last finds 1.
  const batches = [20, 3, 3].map((count) => QvsQueueStore.constructReportQueue(count))
  expect(batches.map((batch) => batch.size())).toEqual([8, 3, 1])
  expect(batches.flatMap((batch) => batch.getQueueData())).toEqual(reports)
  expect(() => batches[0].enqueue({})).toThrow('max capacity')
})
