/*
 * Checks how a card gets its column config from the page around it. The page provides the config
 * and a title, and the card reads them in its own `setup`, as injection works only below the
 * providing component.
 */
import { expect, it, vi } from 'vitest'
import { h, provide, ref } from 'vue'
import { showAlone } from '@/tools/checks/fixtures/feed'
import { useInjectedColumnConfig, type ColumnConfig } from './column-config'

it('hands a card what the page provides under its name, and runs its actions', async () => {
  const fn = vi.fn()
  // Entries of type `props` are injected by their key, and one that nobody provides becomes an
  // empty object.
  const config = ref([
    { key: 'title', type: 'props' },
    { key: 'absent', type: 'props' },
    { key: 'kept' },
  ])
  const provided = {
    data: { title: 'old', kept: 1 },
    config,
    actions: [{ fn, payload: 2 }, {}, { fn }],
  }
  let seen: ColumnConfig[] = []
  const card = {
    setup() {
      seen = [useInjectedColumnConfig('card'), useInjectedColumnConfig('other')]
      return () => h('div')
    },
  }
  const page = {
    setup() {
      provide('card', provided)
      provide('title', 'new')
      return () => h(card)
    },
  }
  await showAlone(page, {})
  expect(seen.map(({ data }) => data)).toEqual([{ title: 'new', absent: {}, kept: 1 }, undefined])
  expect(provided.data.title).toBe('old')
  // The action without `fn` is skipped, and the one without a payload is called with an empty
  // text.
  expect(fn.mock.calls).toEqual([[2], ['']])
})
