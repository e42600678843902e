/*
 * Draws a chart as one SVG polyline whose points lie in a square of 1, which the viewBox stretches
 * over the view's box. Each draw parses the JSON text, takes colour and width from the first entry
 * of `geoms` and the points from `placePoints`. A text that can't be parsed or used ends in a
 * warning instead of an exception.
 */
import type { Component } from '../component'
import { box, paint } from '../paint'
import { readColour } from '../style'

interface Chart {
  data: { x: number; y: number }[]
  scales?: { field: string; config: { min?: number; max?: number } }[]
  geoms: { fixedColor: string; fixedSize: number }[]
}

const SVG = 'http://www.w3.org/2000/svg'

/** The places of the points in a square of 1. An axis without a scale spans its values. */
export function placePoints({ data, scales }: Pick<Chart, 'data' | 'scales'>) {
  const along = (axis: 'x' | 'y') => {
    const values = data.map((point) => Number(point[axis]))
    const scale = scales?.find(({ field }) => field === axis)?.config
    const { min = Math.min(...values), max = Math.max(...values) } = scale ?? {}
    // A flat axis would divide by zero, so its values go to the middle. With min 1 and max 5, an x
    // of 2 gives (2 - 1) / (5 - 1) = 0.25.
    return values.map((value) => (max > min ? (value - min) / (max - min) : 0.5))
  }
  const heights = along('y')
  // SVG counts y downwards, so heights are turned over and the largest value gets 0, the top.
  return along('x').map((x, place) => [x, 1 - heights[place]])
}

/** A small line without axes, described by a JSON text. */
export const F2ChartView: Component = (_, { css, platform, pixelRatio, warn }) => {
  const element = box()
  const svg = element.appendChild(document.createElementNS(SVG, 'svg'))
  const line = svg.appendChild(document.createElementNS(SVG, 'polyline'))
  svg.setAttribute('viewBox', '0 0 1 1')
  svg.setAttribute('preserveAspectRatio', 'none')
  svg.style.cssText = 'position: absolute; width: 100%; height: 100%; overflow: visible'
  line.style.cssText = 'fill: none; stroke-linejoin: round; vector-effect: non-scaling-stroke'

  return {
    element,
    draw({ style, jsonString }) {
      paint(element, css(style))
      // Goes first, so that a text that can't be drawn leaves no line from an earlier draw.
      line.removeAttribute('points')
      try {
        const chart: Chart = JSON.parse(jsonString)
        const [{ fixedColor, fixedSize }] = chart.geoms
        line.style.stroke = readColour(fixedColor)
        line.style.strokeWidth = `${platform === 'android' ? fixedSize / pixelRatio : fixedSize}px`
        line.setAttribute('points', placePoints(chart).join(' '))
      } catch {
        warn(`<f2-chart> can't draw ${jsonString}`)
      }
    },
  }
}
