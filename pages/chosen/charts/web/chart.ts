import type { ChartParams, Series } from '../chart-options'

/** `width` and `height` are those of the canvas, in device pixels. */
type Options = ChartParams & { context: CanvasRenderingContext2D; width: number; height: number }

type Point = [x: number, y: number]

/** The room inside the padding, and the place of a slot and of a value in it. */
function layOut({ categories, height, padding, pixelRatio, width, yAxis }: Options) {
  const [top = 0, right = 0, bottom = 0, left = 0] = padding
  const across = width / pixelRatio - left - right
  const down = height / pixelRatio - top - bottom
  const { min, max } = yAxis.data?.[0] ?? { min: 0, max: 0 }
  return {
    left,
    right: left + across,
    top,
    bottom: top + down,
    spans: (value: number) => value >= min && value <= max,
    xOf: (slot: number) => left + (across * slot) / Math.max(categories.length - 1, 1),
    // A value that never changes runs through the middle.
    yOf: (value: number) => top + down * (max > min ? (max - value) / (max - min) : 0.5),
  }
}

function draw(options: Options) {
  const { background, categories, context, extra, pixelRatio, series, yAxis } = options
  const { bottom, left, right, spans, top, xOf, yOf } = layOut(options)

  const pointsOf = ({ data }: Series) =>
    data.map((value, slot): Point | null => (value === null ? null : [xOf(slot), yOf(+value)]))

  function drawRule(y: number, colour: string, dashLength: number) {
    context.beginPath()
    context.moveTo(left, y)
    context.lineTo(right, y)
    context.setLineDash([dashLength])
    context.strokeStyle = colour
    context.stroke()
    context.setLineDash([])
  }

  /** Bends at each point towards the middle of the next step, so it never leaves the scale. */
  function trace(points: Point[]) {
    context.beginPath()
    points.forEach(([x, y], place) => {
      const [nextX, nextY] = points[place + 1] ?? [x, y]
      context.quadraticCurveTo(x, y, (x + nextX) / 2, (y + nextY) / 2)
    })
  }

  function drawSeries(one: Series) {
    const points = pointsOf(one).filter((point) => point !== null)
    if (!points.length) return
    trace(points)
    if (one.type === 'line') {
      context.lineWidth = extra.mix?.line.width ?? 1
      context.strokeStyle = one.color
      return context.stroke()
    }
    context.lineTo(points[points.length - 1][0], bottom)
    context.lineTo(points[0][0], bottom)
    const fade = context.createLinearGradient(0, top, 0, bottom)
    fade.addColorStop(0, one.color)
    fade.addColorStop(1, background)
    fill(fade, extra.mix?.area.opacity)
  }

  function fill(style: string | CanvasGradient, opacity = 1) {
    context.fillStyle = style
    context.globalAlpha = opacity
    context.fill()
    context.globalAlpha = 1
  }

  function drawDot([x, y]: Point, radius: number, opacity: number) {
    context.beginPath()
    context.arc(x, y, radius, 0, 2 * Math.PI)
    fill(options.dataPointShapeColor || series[0].color, opacity)
  }

  context.rect(0, 0, options.width, options.height)
  fill(background)
  context.scale(pixelRatio, pixelRatio)
  context.lineJoin = 'round'

  const { dashLength = 0, disableGrid, gridColor = '#ccc', splitNumber = 4 } = yAxis
  context.lineWidth = 0.5
  for (let split = 0; !disableGrid && split <= splitNumber; split++) {
    drawRule(top + ((bottom - top) * split) / splitNumber, gridColor, dashLength)
  }

  context.lineWidth = 1
  const markLine = options.enableMarkLine ? extra.markLine : undefined
  markLine?.data.forEach(({ lineColor, value }) => {
    if (spans(value)) drawRule(yOf(value), lineColor, markLine.dashLength)
  })

  series.forEach(drawSeries)
  for (const { xAioxs } of options.keyPoints) {
    const point = pointsOf(series[0])[categories.lastIndexOf(xAioxs)]
    if (!point) continue
    drawDot(point, 5, 0.25)
    drawDot(point, 2.5, 1)
  }
}

/** Draws areas and lines over a grid, and then sends "renderComplete". */
export function createChart(options: Options): EventTarget {
  const { canvas } = options.context
  draw(options)
  // A timer, since a web view off the screen may get no animation frames.
  setTimeout(() => canvas.dispatchEvent(new Event('renderComplete')))
  return canvas
}
