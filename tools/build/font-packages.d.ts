// What `fonts.ts` uses of two packages that come without types.
declare module 'pathkit-wasm/bin/pathkit.js' {
  export interface PathShape {
    addPath(path: PathShape): PathShape
    copy(): PathShape
    /**
     * `shapeOf` ignores what this returns and goes on with the shape it called it on, so it relies
     * on the operation changing that shape in place.
     */
    op(other: PathShape, operation: unknown): PathShape
    stroke(options: { width: number; cap: unknown; join: unknown }): PathShape
    simplify(): PathShape
    /**
     * Takes a 3×3 matrix row by row. `fonts.ts` passes 50, 0, 0, 0, -50, 1200, 0, 0, 1, which
     * turns the drawing upside down: y = 0 lands on 1200 and y = 24 on 0.
     */
    transform(...matrix: number[]): PathShape
    toSVGString(): string
  }
  interface PathKit {
    NewPath(): PathShape
    FromSVGString(path: string): PathShape
    PathOp: { DIFFERENCE: unknown; UNION: unknown }
    StrokeCap: { ROUND: unknown }
    StrokeJoin: { ROUND: unknown }
  }
  export default function init(options: { wasmBinary: Uint8Array }): Promise<PathKit>
}

declare module 'opentype.js' {
  export interface PathCommand {
    type: 'M' | 'L' | 'Q' | 'C' | 'Z'
    x: number
    y: number
    /**
     * A Q has this control point alone, a C has both. `reverse` swaps the two and lets the second
     * default to the first, so a Q keeps its one point.
     */
    x1?: number
    y1?: number
    x2?: number
    y2?: number
  }
  interface Path {
    commands: PathCommand[]
    fromSVG(path: string, options: { flipY: boolean }): void
  }
  interface Glyph {
    index: number
    path: Path
    advanceWidth: number
  }
  interface Font {
    unitsPerEm: number
    ascender: number
    descender: number
    glyphs: { get(index: number): Glyph }
    charToGlyph(character: string): Glyph
    substitution: { getSingle(feature: string): { sub: number; by: number }[] }
    toArrayBuffer(): ArrayBuffer
  }
  const opentype: {
    parse(data: ArrayBuffer): Font
    Path: new () => Path
    Glyph: new (options: {
      name: string
      unicode?: number
      advanceWidth: number
      path: Path
    }) => Glyph
    Font: new (options: {
      familyName: string
      styleName: string
      unitsPerEm: number
      ascender: number
      descender: number
      glyphs: Glyph[]
    }) => Font
  }
  export default opentype
}
