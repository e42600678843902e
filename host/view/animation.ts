import type { ToView } from '../protocol'
import { easing } from './easing'
import { isAnimated, type Style } from './style'

type Message = Extract<ToView, { type: 'animation' }>

/** One step of an animation, as pages describe it. */
interface Step {
  startValue?: number
  toValue?: number
  delay?: number
  duration?: number
  timingFunction?: string
  /** "color" or the unit of the value, such as "deg". */
  valueType?: string
  inputRange?: number[]
  outputRange?: number[]
}

interface Track {
  steps: Step[]
  /** How often it plays again; -1 without end. */
  repeatCount: number
  /** Time played, without pauses. */
  elapsed: number
  state: 'still' | 'playing' | 'paused'
}

const lengthOf = ({ delay = 0, duration = 0 }: Step) => delay + duration
const total = (steps: Step[]) => steps.reduce((sum, step) => sum + lengthOf(step), 0)

const mix = (from: number, to: number, share: number) => from + (to - from) * share

/** ARGB integers mix byte by byte. */
const mixColours = (from: number, to: number, share: number) =>
  [24, 16, 8, 0].reduce(
    (colour, shift) =>
      colour * 256 + Math.round(mix((from >>> shift) & 255, (to >>> shift) & 255, share)),
    0,
  )

function mapRange(value: number, input: number[], output: number[]) {
  const bound = input.findIndex((end, index) => index > 0 && value <= end)
  const end = bound < 0 ? input.length - 1 : bound
  const share = (value - input[end - 1]) / (input[end] - input[end - 1])
  return mix(output[end - 1], output[end], share)
}

function valueOf(step: Step, time: number): number | string {
  const { startValue = 0, toValue = 0, delay = 0, duration = 0, valueType } = step
  const progress = duration ? Math.min(Math.max((time - delay) / duration, 0), 1) : +(time >= delay)
  const share = easing(step.timingFunction)(progress)
  if (valueType === 'color') return mixColours(startValue, toValue, share)
  const { inputRange = [], outputRange = [] } = step
  const value = mix(startValue, toValue, share)
  const mapped = inputRange.length > 1 ? mapRange(value, inputRange, outputRange) : value
  return valueType ? `${mapped}${valueType}` : mapped
}

/** The value of steps that play one after the other, `time` ms after their start. */
export function valueAt(steps: Step[], time: number): number | string {
  const [step = {}, ...later] = steps
  if (!later.length || time < lengthOf(step)) return valueOf(step, time)
  return valueAt(later, time - lengthOf(step))
}

/**
 * The host's animations. They are clocks that know a value: `redraw` is called for each frame in
 * which one of them runs, and the views fetch the values that their styles are bound to.
 */
export function createAnimations(report: (id: number, name: string) => void, redraw: () => void) {
  const tracks = new Map<number, Track>()
  let last = 0
  let frame = 0

  function receive(message: Message) {
    const { id } = message
    if (message.action === 'create') {
      const { options } = message
      add(id, [options], options.repeatCount)
    } else if (message.action === 'create-set') {
      const steps = message.children.flatMap((child) => tracks.get(child)?.steps ?? [])
      add(id, steps, message.repeatCount)
    } else {
      const track = tracks.get(id)
      if (track) control(id, track, message.action)
    }
  }

  const add = (id: number, steps: Step[], repeatCount = 0) =>
    tracks.set(id, { steps, repeatCount, elapsed: 0, state: 'still' })

  function control(id: number, track: Track, action: 'start' | 'pause' | 'resume' | 'destroy') {
    if (action === 'start') {
      Object.assign(track, { elapsed: 0, state: 'playing' })
      report(id, 'animationstart')
    }
    if (action === 'pause' && track.state === 'playing') track.state = 'paused'
    if (action === 'resume' && track.state === 'paused') track.state = 'playing'
    // The track stays: a view may go on showing its last value.
    if (action === 'destroy') track.state = 'still'
    if (track.state === 'playing' && !frame) {
      last = performance.now()
      frame = requestAnimationFrame(tick)
    }
  }

  const ended = ({ steps, repeatCount, elapsed }: Track) =>
    repeatCount >= 0 && elapsed >= total(steps) * (repeatCount + 1)

  function tick(now: number) {
    const running = [...tracks].filter(([, track]) => track.state === 'playing')
    for (const [id, track] of running) {
      const round = total(track.steps) || 1
      const before = Math.floor(track.elapsed / round)
      track.elapsed += Math.max(now - last, 0)
      if (ended(track)) {
        track.state = 'still'
        report(id, 'animationend')
      } else if (Math.floor(track.elapsed / round) > before) {
        report(id, 'animationrepeat')
      }
    }
    last = now
    frame = running.length ? requestAnimationFrame(tick) : 0
    if (running.length) redraw()
  }

  function valueNow({ animationId }: { animationId: number }) {
    const track = tracks.get(animationId)
    if (!track) return undefined
    const round = total(track.steps)
    return valueAt(track.steps, ended(track) ? round : track.elapsed % (round || 1))
  }

  /** The style with the present values in place of the animations it is bound to. */
  function resolve(style: Style): Style {
    const entries = Object.entries(style).map(([name, value]) => [
      name,
      isAnimated(value) ? valueNow(value) : value,
    ])
    const resolved = Object.fromEntries(entries)
    if (Array.isArray(style.transform)) resolved.transform = style.transform.map(resolve)
    return resolved
  }

  return { receive, resolve }
}

export const hasAnimation = (style: Style): boolean =>
  Object.values(style).some(isAnimated) ||
  (Array.isArray(style.transform) && style.transform.some(hasAnimation))
