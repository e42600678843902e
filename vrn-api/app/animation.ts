// Entrances by name, as `actions` of the `animation` component.

const easeIn = (startValue: number, toValue: number, duration: number, more?: object) => ({
  startValue,
  toValue,
  duration,
  timingFunction: 'ease-in',
  ...more,
})

const keyframes: Record<string, object | undefined> = {
  'v-cardFadein': {
    opacity: [easeIn(0, 1, 250), easeIn(1, 1, 250, { follow: true })],
    transform: { translateY: [easeIn(50, 0, 500)] },
  },
  'vip-pop-ani-1': {
    opacity: [easeIn(0, 1, 500)],
    transform: { translateY: [easeIn(10, 0, 500)] },
  },
}
Object.assign(globalThis, { keyframes })

export const getKeyframes = (name: string) => keyframes[name] ?? {}

const START_DELAY = 200

/** Starts a component's `animation` child a moment from now, if it is still there then. */
export function startAnimation(component: { $refs: Record<string, any> }, refName: string) {
  if (component.$refs[refName]) setTimeout(() => component.$refs[refName]?.start(), START_DELAY)
}

const all = <Value>(names: string, value: Value) =>
  Object.fromEntries(names.split(/\s+/).map((name) => [name, value]))

/** The app plays vector animations in a view of the host. Code that asks for a player gets an inert one. */
export const loadAnimation = (_options?: object): Record<string, any> => ({
  ...all('name renderer animationID assetsPath', ''),
  ...all(
    `currentFrame currentRawFrame firstFrame totalFrames frameRate frameMult playSpeed
    playDirection playCount timeCompleted segmentPos`,
    0,
  ),
  ...all('isLoaded isPaused autoplay loop isSubframeEnabled', false),
  ...all(
    `play stop togglePause destroy pause goToAndStop goToAndPlay includeLayers setSegment
    resetSegments hide show resize setSpeed setDirection playSegments setSubframe getDuration
    triggerEvent addEventListener removeEventListener`,
    () => {},
  ),
  segments: [],
})
