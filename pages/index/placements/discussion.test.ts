import { expect, it } from 'vitest'
import { comeBack, host, visit } from '@/tools/checks/fixtures/home'

// By their titles: an author may also stand under a fund, whose comment is drawn by lot.
const shown = () => ['达人观点', '我的讨论区'].filter((text) => host.text().includes(text))

it('shows existing users the opinions', async () => {
  await visit()
  expect(shown()).toEqual(['达人观点'])
  expect(host.text()).toContain('老周说基')
})

it('shows new users their discussion area, until they log out', async () => {
  await visit({ user: 'new' })
  expect(shown()).toEqual(['我的讨论区'])

  host.choose({ user: 'visitor' })
  await comeBack()
  expect(shown()).toEqual([])
})
