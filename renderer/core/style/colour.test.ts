import { expect, test } from 'vitest'
import { translateColor } from './colour'

test.each<[unknown, number]>([
  ['#ccc', 0xffcccccc],
  ['#00000080', 0x80000000],
  ['#CCFFFFFF', 0xffccffff],
  ['#f008', 0x88ff0000],
  ['transparent', 0],
  ['rebeccapurple', 0xff663399],
  ['rgb(36, 112,235)', 0xff2470eb],
  ['rgba(0, 0, 0, 0.05)', 0x0d000000],
  ['rgba(0,0,0,.65)', 0xa6000000],
  ['hsl(120, 100%, 50%)', 0xff00ff00],
  ['hsla(480, 100%, 25%, 0.5)', 0x80008000],
  [0xff0000ff, 0xffff0000],
])('colour %s', (written, native) => expect(translateColor(written)).toBe(native))

test.each(['White', '#12345', 'constructor', '', -1, 0.5])('%s is no colour', (value) =>
  expect(() => translateColor(value)).toThrow(`Bad color value: ${value}`),
)
