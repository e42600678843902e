/*
 * Checks toCss from both sides: values it must translate exactly, and values it must refuse and
 * leave out. Each sample goes through draw, which gathers the refusals in a list, so that a test
 * can compare the CSS and the faults together.
 */
import { expect, test } from 'vitest'
import { toCss, type Style } from './style'

const draw = (style: Style, hasText = false) => {
  const faults: string[] = []
  return { css: toCss(style, (fault) => faults.push(fault), hasText), faults }
}

// The colour samples show the alpha byte moving to the end: 0x1a2470eb becomes #2470eb1a, and the
// signed -1 is read as 0xffffffff.
test.each<[Style, object]>([
  [
    { height: 36, top: '50%', marginLeft: 'auto' },
    { height: '36px', top: '50%', 'margin-left': 'auto' },
  ],
  [{ backgroundColor: 0x1a2470eb }, { 'background-color': '#2470eb1a' }],
  [{ backgroundColor: -1 }, { 'background-color': '#ffffffff' }],
  [{ flex: 1 }, { flex: '1 1 0%' }],
  [
    { fontSize: '14 !important', lineHeight: 1.5 },
    { 'font-size': '14px', 'line-height': '1.5' },
  ],
  [{ lineHeight: 20 }, { 'line-height': '20px' }],
  [
    {
      linearGradient: {
        angle: 'totopright',
        colorStopList: [{ color: 0xff000000, ratio: 0.25 }, { color: 0 }],
      },
    },
    { 'background-image': 'linear-gradient(to top right, #000000ff 25%, #00000000)' },
  ],
  [
    { transform: [{ translateX: 10 }, { rotateZ: '45deg' }, { scale: 2 }] },
    { transform: 'translateX(10px) rotateZ(45deg) scale(2)' },
  ],
])('%o is drawn', (style, css) => {
  expect(draw(style, true)).toEqual({ css, faults: [] })
})

test('one side overrides all sides, in whatever order they come', () => {
  // The special side comes first here, but toCss walks its own table, where padding stands
  // earlier.
  const { css } = draw({ paddingLeft: 4, padding: 10 })
  expect(Object.keys(css)).toEqual(['padding', 'padding-left'])
})

test.each<Style>([
  { height: NaN },
  { color: '#fff' },
  { width: '40rpx' },
  { fontSize: '1.5rem' },
  { margin: '1 2' },
  { position: 'fixed' },
  { transform: 'rotate(45deg)' },
  { boxShadow: '0 1px 2px #000' },
])('%o is refused, although a browser would draw it', (style) => {
  const { css, faults } = draw(style, true)
  // A refused width must not bring along the max-width that toCss adds to an accepted one.
  expect(css).toEqual({})
  expect(faults).toEqual([expect.stringContaining(Object.keys(style)[0])])
})
