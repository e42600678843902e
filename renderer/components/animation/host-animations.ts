import { Native } from '../../core/native'
import { protocol } from '../../core/protocol'

type Step = Record<string, any>
/** One animation, or several that play one after the other. */
type Steps = Step | Step[]

/** Steps by the style property that they move; `transform` holds such a record of its own. */
export type Actions = Record<string, Steps> & { transform?: Record<string, Steps> }

const DEFAULTS = {
  mode: 'timing',
  delay: 0,
  duration: 0,
  direction: 'center',
  timingFunction: 'linear',
  inputRange: [],
  outputRange: [],
}

const toRepeatCount = ({ repeatCount = 0 }: Step = {}) =>
  repeatCount === 'loop' ? -1 : repeatCount

function createAnimation(step: Step, repeatCount = toRepeatCount(step)) {
  const options: Step = { ...DEFAULTS, ...step, repeatCount }
  if (step.valueType === 'color') {
    for (const name of ['startValue', 'toValue']) {
      if (step[name] !== undefined) options[name] = Native.parseColor(step[name])
    }
  }
  return protocol.createAnimation(options)
}

function createSequence(steps: Step[]) {
  const children = steps.map((step) => createAnimation(step, 0))
  return protocol.createSequence(children, toRepeatCount(steps[steps.length - 1]))
}

/** The host's animations for some actions, and the style that binds a view to them. */
export function createAnimations({ transform, ...properties }: Actions) {
  const animations: HostAnimation[] = []

  const bind = (actions: Record<string, Steps>) =>
    Object.entries(actions).map(([name, steps]) => {
      const animation = Array.isArray(steps) ? createSequence(steps) : createAnimation(steps)
      animations.push(animation)
      return { [name]: { animationId: animation.getId() } }
    })

  const style: Record<string, unknown> = Object.assign({}, ...bind(properties))
  if (transform) style.transform = bind(transform)
  return { animations, style }
}
