import { expect, test } from 'vitest'
import { translateColor } from './colour'
import { convertInlineStyle } from './inline-value'

const gradient = (angle: string, ...colorStopList: object[]) => [
  'linearGradient',
  { angle, colorStopList },
]
const red = { color: 0xffff0000 }
const white = { color: 0xffffffff }

test.each<[string, unknown, unknown[]]>([
  ['width', ' 36px ', ['width', 36]],
  ['marginTop', '-.5px', ['marginTop', -0.5]],
  ['left', '0px', ['left', 0]],
  ['height', '40rpx', ['height', '40rpx']],
  ['width', '50%', ['width', '50%']],
  ['zIndex', '1e3', ['zIndex', 1000]],
  ['fontWeight', 700, ['fontWeight', '700']],
  ['boxShadowColor', '#000', ['shadowColor', 0xff000000]],
  ['textShadowOffset', { x: 1 }, ['textShadowOffset', { width: 1, height: 0 }]],
  ['transform', [{ scale: 2 }], ['transform', [{ scale: 2 }]]],
  ['backgroundImage', 'url("//cdn/a(1).png")', ['backgroundImage', '//cdn/a(1).png']],
  ['backgroundImage', 'assets/a.png', ['backgroundImage', 'assets/a.png']],
  [
    'backgroundImage',
    'linear-gradient(130.2deg, #fff 0%, rgba(255, 0, 0, 1) 100%)',
    gradient('130.2', { ...white, ratio: 0 }, { ...red, ratio: 1 }),
  ],
  [
    'backgroundImage',
    'linear-gradient(to bottom, #fff, #fff 1000rpx, 20%, red 100%)',
    gradient('180', white, { ...red, ratio: 1 }),
  ],
  ['backgroundImage', 'linear-gradient(0.25turn, red)', gradient('90.00', red)],
  ['backgroundImage', 'linear-gradient(to top  right, red)', gradient('totopright', red)],
  ['backgroundImage', 'linear-gradient(tomato, red)', gradient('180', { color: 0xffff6347 }, red)],
])('%s: %o', (property, value, [name, native]) =>
  expect(convertInlineStyle(property, value, translateColor)).toEqual({
    property: name,
    value: native,
  }),
)
