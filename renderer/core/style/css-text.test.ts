import { describe, expect, test } from 'vitest'
import { parseCSS } from './css-text'

describe('style sheets', () => {
  const declarationsOf = (css: string) =>
    parseCSS(`a { ${css} }`)[0].declarations.map(({ property, value }) => [property, value])

  test('become entries of the global style list', () => {
    const css = `
      /* it's a } comment */
      .tf, .w-bg-\\[\\#3A7BE2\\] { color: #fff; background-image: url(//cdn/a;b.png) }
      .hide {}`
    expect(parseCSS(css, 'f00')).toEqual([
      {
        hash: 'f00',
        selectors: ['.tf', '.w-bg-[#3A7BE2]'],
        declarations: [
          { type: 'declaration', property: 'color', value: 0xffffffff },
          { type: 'declaration', property: 'backgroundImage', value: '//cdn/a;b.png' },
        ],
      },
      { hash: 'f00', selectors: ['.hide'], declarations: [] },
    ])
  })

  test.each<[string, object]>([
    [
      'padding: 18rpx 30px 0',
      { paddingTop: '18rpx', paddingRight: 30, paddingBottom: 0, paddingLeft: 30 },
    ],
    [
      'border-top: 1px solid #dedede',
      { borderTopWidth: 1, borderTopColor: 0xffdedede, borderTopStyle: 'solid' },
    ],
    ['border: 0', { borderWidth: 0, borderStyle: 'solid' }],
    ['border: none', { borderWidth: 0, borderStyle: 'solid' }],
    ['border-radius: 6px', { borderRadius: 6 }],
    [
      'border-radius: 15px 15px 0 0',
      {
        borderTopLeftRadius: 15,
        borderTopRightRadius: 15,
        borderBottomRightRadius: 0,
        borderBottomLeftRadius: 0,
      },
    ],
    [
      'box-shadow: 0 2px 3.5px -2px rgba(0, 0, 0, 0.15)',
      {
        shadowOffset: { x: '0', y: '2' },
        shadowRadius: 3.5,
        shadowSpread: -2,
        shadowColor: 0x26000000,
        shadowOpacity: 1,
      },
    ],
    ['flex: 1', { flex: 1 }],
    ['flex: 0 0 auto', { flexGrow: 0, flexShrink: 0, flexBasis: 'auto' }],
    ['background: transparent', { backgroundColor: 0 }],
    [
      'background: #fff url(//cdn/a.png) no-repeat center top/100% auto',
      {
        backgroundColor: 0xffffffff,
        backgroundImage: '//cdn/a.png',
        backgroundRepeat: 'no-repeat',
        backgroundPosition: 'center top',
        backgroundSize: '100% auto',
      },
    ],
    ['text-decoration: line-through', { textDecorationLine: 'line-through' }],
    ['line-height: 1.5; font-weight: 400', { lineHeight: 1.5, fontWeight: '400' }],
    ['font-size: 20rpx !important', { fontSize: '20rpx !important' }],
    ['color: red !important', { color: 0xffff0000 }],
  ])('%s', (css, native) => expect(declarationsOf(css)).toEqual(Object.entries(native)))

  test('refuse what native views cannot do', () => {
    expect(() => parseCSS('@media (width > 9px) { a { color: red } }')).toThrow('plain style rules')
  })
})
