import { mkdir, readFile, writeFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import opentype, { type PathCommand } from 'opentype.js'
import init, { type PathShape } from 'pathkit-wasm/bin/pathkit.js'
import { OUTLINES, type Outline } from '../../ui/assets/outlines'
import { ICON_IMAGES } from '../../ui/assets/pictures'
import { ICON_GLYPHS } from '../../ui/basic/icon/glyphs'

const packageFile = (path: string) => readFile(createRequire(import.meta.url).resolve(path))

/** Size of the drawings' grid, and of the em square they fill in the font. */
const GRID = 24
const EM = 1200

const LINE_WIDTH = 1.5

const kit = await init({ wasmBinary: await packageFile('pathkit-wasm/bin/pathkit.wasm') })
const { UNION, DIFFERENCE } = kit.PathOp

/** The area that a drawing covers, in the font's units, which count upwards. */
function shapeOf({ line, fill, cut, hole, over, width = LINE_WIDTH }: Outline) {
  const scale = EM / GRID
  const shape = kit.NewPath()
  // Scaled first: the kit rounds curves for the size they have.
  const read = (path: string) =>
    kit.FromSVGString(path).transform(scale, 0, 0, 0, -scale, EM, 0, 0, 1)
  const area = (path: string) => read(path).simplify()
  const pen = { width: width * scale, cap: kit.StrokeCap.ROUND, join: kit.StrokeJoin.ROUND }
  const stroke = (path: string) => read(path).stroke(pen).simplify()
  const steps: [string | undefined, (path: string) => PathShape, unknown][] = [
    [line, stroke, UNION],
    [fill, area, UNION],
    [fill, stroke, UNION],
    [cut, stroke, DIFFERENCE],
    [hole, area, DIFFERENCE],
    [over, stroke, UNION],
  ]
  for (const [path, draw, operation] of steps) if (path) shape.op(draw(path), operation)
  return shape
}

type Contour = PathCommand[]

/** The same contour drawn the other way round. */
function reverse(contour: Contour): Contour {
  const { x, y } = contour.at(-1)!
  const back = contour.slice(1).map((curve, index) => {
    const { x, y } = contour[index]
    const { x1, y1, x2 = x1, y2 = y1 } = curve
    return { ...curve, x, y, x1: x2, y1: y2, x2: x1, y2: y1 }
  })
  return [{ type: 'M', x, y }, ...back.reverse()]
}

/** Twice the area inside, negative for a contour that runs clockwise. */
const areaOf = (contour: Contour) =>
  contour.reduce((sum, { x, y }, index) => {
    const next = contour[(index + 1) % contour.length]
    return sum + x * next.y - next.x * y
  }, 0)

/** Counts how often a ray from the point to the right crosses the contour. */
function isInside({ x, y }: PathCommand, contour: Contour) {
  const crossed = contour.filter((from, index) => {
    const to = contour[(index + 1) % contour.length]
    if (from.y > y === to.y > y) return false
    return x < from.x + ((y - from.y) / (to.y - from.y)) * (to.x - from.x)
  })
  return crossed.length % 2 === 1
}

/** Fonts tell holes from areas by their direction, which the kit leaves open. */
function orient(contour: Contour, _: number, all: Contour[]) {
  const depth = all.filter((other) => other !== contour && isInside(contour[0], other)).length
  return areaOf(contour) > 0 === (depth % 2 === 0) ? contour : reverse(contour)
}

function drawGlyph(outline: string | Outline) {
  const shape = shapeOf(typeof outline === 'string' ? { line: outline } : outline)
  const path = new opentype.Path()
  path.fromSVG(shape.toSVGString(), { flipY: false })
  const contours: Contour[] = []
  for (const command of path.commands) {
    if (command.type === 'M') contours.push([command])
    else if (command.type !== 'Z') contours.at(-1)!.push(command)
  }
  path.commands = contours.map(orient).flatMap((contour) => [...contour, { type: 'Z', x: 0, y: 0 }])
  return path
}

const emptyGlyph = (name: string, unicode?: number) =>
  new opentype.Glyph({ name, unicode, advanceWidth: 0, path: new opentype.Path() })

function createIconFont() {
  const icons = [...ICON_GLYPHS].map(([name, character]) => {
    const outline = OUTLINES[name]
    if (!outline && !ICON_IMAGES[name]) throw new Error(`Nothing is drawn for the icon ${name}`)
    return new opentype.Glyph({
      name,
      unicode: character.codePointAt(0),
      advanceWidth: EM,
      path: outline ? drawGlyph(outline) : new opentype.Path(),
    })
  })
  return new opentype.Font({
    familyName: 'VRNICON',
    styleName: 'Regular',
    unitsPerEm: EM,
    ascender: EM,
    descender: 0,
    // A blank after an icon must not push it aside.
    glyphs: [emptyGlyph('.notdef'), emptyGlyph('space', 0x20), ...icons],
  })
}

/** Figures that all have one width, so that a column of amounts stands straight. */
async function createNumberFont() {
  const file = await packageFile('@fontsource/barlow/files/barlow-latin-500-normal.woff')
  const source = opentype.parse(new Uint8Array(file).buffer)
  const tabular = new Map(
    source.substitution.getSingle('tnum').map(({ sub, by }) => [sub, source.glyphs.get(by)]),
  )
  const glyphs = [...' 0123456789.,:+-−±~%/()*¥$'].map((character) => {
    const plain = source.charToGlyph(character)
    const { path, advanceWidth } = tabular.get(plain.index) ?? plain
    const unicode = character.codePointAt(0)!
    return new opentype.Glyph({ name: `u${unicode.toString(16)}`, unicode, advanceWidth, path })
  })
  const { unitsPerEm, ascender, descender } = source
  return new opentype.Font({
    familyName: 'ZEDUDIR',
    styleName: 'Regular',
    unitsPerEm,
    ascender,
    descender,
    glyphs: [emptyGlyph('.notdef'), ...glyphs],
  })
}

/** The two fonts that the host app ships for the pages. */
export async function buildFonts(outDir: string) {
  const fonts = { VRNICON: createIconFont(), ZEDUDIR: await createNumberFont() }
  await mkdir(`${outDir}/fonts`, { recursive: true })
  for (const [name, font] of Object.entries(fonts)) {
    await writeFile(`${outDir}/fonts/${name}.otf`, Buffer.from(font.toArrayBuffer()))
  }
}
