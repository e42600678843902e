/**
 * Turns a curve's name or its cubic-bezier text into a function from linear progress to eased
 * progress, which callers evaluate once a frame.
 */
type Easing = (progress: number) => number

const CURVES: Record<string, [number, number, number, number]> = {
  ease: [0.25, 0.1, 0.25, 1],
  'ease-in': [0.42, 0, 1, 1],
  'ease-out': [0, 0, 0.58, 1],
  'ease-in-out': [0.42, 0, 0.58, 1],
}

/** The easing of a name or of "cubic-bezier(0.4, 0, 0.2, 1)"; linear when it is neither. */
export function easing(name = 'linear'): Easing {
  const numbers = /^cubic-bezier\((.*)\)$/.exec(name)?.[1].split(',').map(Number)
  const curve = CURVES[name] ?? numbers
  return curve ? bezier(...(curve as [number, number, number, number])) : (progress) => progress
}

function bezier(x1: number, y1: number, x2: number, y2: number): Easing {
  const at = (a: number, b: number, t: number) =>
    3 * a * t * (1 - t) ** 2 + 3 * b * t ** 2 * (1 - t) + t ** 3
  return (progress) => {
    let [low, high] = [0, 1]
    // Halves the range 14 times to find the t whose x is the progress. This needs x to rise with
    // t, as it does while x1 and x2 lie within 0 and 1.
    while (high - low > 1e-4) {
      const middle = (low + high) / 2
      if (at(x1, x2, middle) < progress) low = middle
      else high = middle
    }
    return at(y1, y2, (low + high) / 2)
  }
}
