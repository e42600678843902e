// How a card learns of settings that are not among its props.
import { inject, onMounted, type Ref } from 'vue'
import { toRecords } from '@/vrn-api/utils/records'
import type { ExtraEntry } from '@/vrn-services/model/toufang/records'

/** What a page may provide under the name of a card. */
export interface ColumnConfig {
  data?: Record<string, unknown>
  /** The keys of type "props" name further provided values, which join `data`. */
  config?: Ref<{ key?: string; type?: string }[] | undefined>
  /** Run when the card is mounted. */
  actions?: { fn?(payload: unknown): void; payload?: unknown }[]
}

export function useInjectedColumnConfig(name: string, fallback: ColumnConfig = {}): ColumnConfig {
  const provided = inject(name, fallback)
  const actions = toRecords(provided.actions)
  if (actions.length) onMounted(() => actions.forEach(({ fn, payload = '' }) => fn?.(payload)))

  const entries = provided.config?.value
  if (!entries) return provided
  const data = { ...provided.data }
  for (const { key, type } of entries) if (key && type === 'props') data[key] = inject(key, {})
  return { ...provided, data }
}

/** The switch that has a card show the product's `sku_name_alias`, or else the empty text. */
export const findSkuNameAlias = (extraData?: ExtraEntry[] | null) =>
  toRecords(extraData).find(({ key, value }) => key === 'use_sku_name_alias' && value === '1') ?? ''
