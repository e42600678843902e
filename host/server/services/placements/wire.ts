// The forms in which the placement service sends an item: JSON texts inside JSON.
import type { ComponentContent, Content, Sample, SubItem } from './sample'
import type { Item, Position } from './table'

const { stringify } = JSON

const SOURCE_FLAGS = { placement: 1, recommendation: 2, both: 3 }

/** What operators pick from their pool: products, posts and all else. */
const CONTENT_TYPE = 'asset'

/** Of the 19 fields of a limit the 17th is the daily count. */
const toLimit = (dailyCount?: number) =>
  dailyCount ? [...Array(16).fill(0), dailyCount, 0, 0].join('|') : ''

/** The steps of the strategy that has chosen a plan. */
const toStrategy = (planId: number) => ({ ensure_id: `E${planId}`, rerank_id: `R${planId}` })

/**
 * A sample without rules counts as a placement, with flag 1 and empty limits; a daily limit of 0
 * also gives an empty text. `control_flag` has three digits, the middle one always 0:
 * `isRedPointCurtain` alone gives '100', `isBlankTest` alone '001'.
 */
const toPlanInfo = ({ planId, rules = {} }: Sample) => ({
  ...toStrategy(planId),
  plan_id: String(planId),
  plan_code: `P${planId}`,
  plan_source_flag: SOURCE_FLAGS[rules.source ?? 'placement'],
  control_flag: [rules.isRedPointCurtain, false, rules.isBlankTest]
    .map((isSet) => (isSet ? '1' : '0'))
    .join(''),
  plan_filter_results: Object.entries(rules.filters ?? {}).map(([filter_key, isMatch]) => ({
    filter_key,
    filter_flag: isMatch ? '1' : '0',
  })),
  biz_rule_match_keys: rules.bizKeys ?? [],
  plan_limit_value: toLimit(rules.dailyLimit?.plan),
  position_limit_value: toLimit(rules.dailyLimit?.position),
  dp_feature: '',
  is_bi: 0,
})

/**
 * The content's own `qvs` fields come last, so a sample can replace the id or the code.
 */
const toQvsData = ({ id, sample, content }: Item) =>
  stringify({ item_id1: id, tg_code: `P${sample.planId}`, ...content.qvs })

/**
 * A string is taken as finished text and passed on unchanged; stringifying it would wrap it in
 * quotes once more. This also lets a sample send text that can't be parsed.
 */
const toSubContent = ({ id, data, qvs }: SubItem) => ({
  content_id: id,
  content_type: CONTENT_TYPE,
  content_data: typeof data === 'string' ? data : stringify(data),
  qvs_data: stringify({ item_id2: id, ...qvs }),
})

/** For the forms that have no field of their own for the component's key. */
const toKeyedBase = ({ componentKey, base }: ComponentContent) =>
  stringify({ componentKey, ...base })

/**
 * The presence of `template` tells the two kinds of content apart, here and in the functions
 * below. A template carries its component's id inside itself.
 */
export const componentIdOf = (content: Content) =>
  'template' in content ? content.template.motherBoardComponentId : content.componentId

/**
 * A template becomes a single `format_data` text. Other contents get `content_data`, a text whose
 * `contentBaseData` and `thirdData` are texts again, so they take two rounds of parsing. Missing
 * parts become '{}' or an empty list, and an undefined `componentKey` is dropped by `stringify`.
 */
function toPayload(content: Content) {
  if ('template' in content) return { format_data: stringify(content.template) }
  const { componentId, componentKey, base = {}, third = {}, items = [] } = content
  const texts = { contentBaseData: stringify(base), thirdData: stringify(third) }
  return {
    content_data: stringify({ componentId, componentKey, ...texts }),
    sub_contents: items.map(toSubContent),
  }
}

/** In a `content_list`: the unified queries and the static files. */
export const toContentItem = (item: Item) => ({
  content_id: item.id,
  content_type: CONTENT_TYPE,
  qvs_data: toQvsData(item),
  plan_extra_info: stringify(toPlanInfo(item.sample)),
  ...toPayload(item.content),
  ...item.content.wire,
})

/** As `item_content`: the item preview. */
export function toPreviewItem(item: Item) {
  // Templates reuse the `content_list` form with `item_id` added, so their `wire` fields are kept.
  // The form for other contents has no place for `wire` and leaves it out.
  const { id, sample, content } = item
  if ('template' in content) return { item_id: id, ...toContentItem(item) }
  const { componentId, third = {}, items = [] } = content
  const entity_details = items.map(({ id, data }) => ({ item_id: id, item_data: stringify(data) }))
  return {
    item_id: id,
    component_info: { component_id: String(componentId) },
    static_conf_data: toKeyedBase(content),
    third_data: stringify(third),
    entity_group_details: [{ tab_index: 0, entity_details }],
    plan_extra_info: stringify(toPlanInfo(sample)),
  }
}

/** In a `dp_list`: the older list query. */
export function toListEntry(item: Item, page: string, position: string) {
  const { sample, content } = item
  const { control_flag, dp_feature, is_bi, plan_filter_results } = toPlanInfo(sample)
  // Filter results share `item_data` with the products, so the filter's key poses as a product id:
  // a match on 'x' becomes product 'x' with flag 1. The flag turns from text into a number here.
  const filtered = plan_filter_results.map(({ filter_key, filter_flag }) => ({
    product_id: filter_key,
    filter_flag: Number(filter_flag),
  }))
  const entry = {
    dp_page: page,
    dp_position: position,
    dp_id: sample.planId,
    component_id: componentIdOf(content),
    component_url: 'template',
    control_flag,
    dp_feature,
    is_bi,
    qvs_data: toQvsData(item),
  }
  if ('template' in content) return { ...entry, ...toPayload(content), item_data: filtered }

  const products = (content.items ?? []).map(toSubContent).map((sub) => ({
    product_id: sub.content_id,
    product_data: sub.content_data,
    qvs_data: sub.qvs_data,
  }))
  // `component_url` has to follow the spread, or the 'template' in `entry` would win. The products
  // come before the filter results.
  return {
    ...entry,
    component_url: `components/${content.componentId}.js`,
    content_base_data: toKeyedBase(content),
    third_data: stringify(content.third ?? {}),
    item_data: [...products, ...filtered],
  }
}

function toRecommendedItem(item: Item) {
  const { id, sample, content } = item
  const head = { plan_id: sample.planId, item_id: id, qvs_data: toQvsData(item) }
  if ('template' in content) return { ...head, ...toPayload(content), ...content.wire }
  // `toPayload` returns either form, so the type leaves `sub_contents` optional. For a content
  // that isn't a template it is a list, if only an empty one, and the default just satisfies the
  // type.
  const { content_data, sub_contents = [] } = toPayload(content)
  const sub_items = sub_contents.map((sub) => ({
    item_id: sub.content_id,
    item_type: sub.content_type,
    item_data: sub.content_data,
    qvs_data: sub.qvs_data,
  }))
  // `wire` is spread last here as well, so a sample can override any field of the finished item.
  return { ...head, item_type: CONTENT_TYPE, item_data: content_data, sub_items, ...content.wire }
}

/** In a `plan_list`: the recommendation queries. */
export const toPlan = ({ position, items }: Position) => {
  // Needs at least one item, which `findPositions` ensures by leaving out empty positions. Where
  // several plans share a position, the last one names it: the dots 60121, 60122 and 60123 give
  // 60123. Each item still carries its own plan id.
  const { planId } = items[items.length - 1].sample
  return {
    position_id: position,
    plan_id: planId,
    report_info: '{}',
    recommend_data: toStrategy(planId),
    item_list: items.map(toRecommendedItem),
  }
}
