import { computed, ref, watch, type Ref } from 'vue'
import { isGood } from '../../request/index-quotes'
import { MAX_SHORT_TAGS, readLabels, toLabelItems } from '../watchlist/labels'
import type { LongTag, ShortTag } from '../watchlist/rows'
import type { ListRow } from './list-rows'
import { factsOf, perTab, TAB_OF, type TabKey } from './tab-keys'

/** By the `key` of a row, and by its `tagKey`. */
type Tags = Record<string, { longLabel?: LongTag; shortLabel: ShortTag[] }>

async function fetchTags(key: TabKey, rows: ListRow[]): Promise<Tags> {
  const { query, body, field } = factsOf(key).labels
  const answer = await query({ item_list: toLabelItems(rows), hideLoading: true, ...body })
  const tags: Tags = {}
  for (const [product, info] of readLabels(TAB_OF[key], isGood(answer) ? answer[field] : [])) {
    tags[product] = { longLabel: info.longLabel.pop(), shortLabel: info.shortLabel }
  }
  for (const row of rows) {
    const found: Tags[string] | undefined = tags[row.key]
    tags[row.tagKey] = { ...found, shortLabel: found?.shortLabel.slice(0, MAX_SHORT_TAGS) ?? [] }
  }
  return tags
}

/** Gathers the labels of every page that is loaded, and shows those of the current tab. */
export function buildItemLabels(page: Ref<ListRow[]>, currentTab: () => TabKey) {
  const tagsOf = ref(perTab((): Tags => ({})))

  watch(page, (rows) => {
    const key = currentTab()
    const first = rows.find((row) => row.fundCode && row.spid)
    // The tab may have changed while the page was under way.
    if (!first || Boolean(first.indexCode) !== (key === 'STOCK')) return
    fetchTags(key, rows)
      .then((tags) => (tagsOf.value[key] = { ...tagsOf.value[key], ...tags }))
      .catch((error) => console.error('The labels failed to load', error))
  })

  return computed(() => tagsOf.value[currentTab()])
}
