/*
 * Checks how configuration, defaults and the standard evt are layered.
 */
import { expect, it } from 'vitest'
import { parseStatConf } from './stat-conf'

// The standard evt joins for any non-empty configuration, even 'word', which adds no field.
it.each([
  ['a=1&b=x=y', undefined, { evt: 'click', a: '1', b: 'x=y' }],
  ['{"evt":"brow","v1":"a=b&c"}', '{"v1":1,"v2":2}', { evt: 'brow', v1: 'a=b&c', v2: 2 }],
  [{ v1: 1 }, { v1: 0, v2: 2 }, { evt: 'click', v1: 1, v2: 2 }],
  ['', '{"v1":1}', { v1: 1 }],
  ['', '', {}],
  ['word', { v1: 1 }, { evt: 'click', v1: 1 }],
])('reads the configuration %j over %j', (conf, defaults, expected) => {
  expect(parseStatConf(conf, defaults)).toEqual(expected)
})
