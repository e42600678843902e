/** For `Animation`: one turn a second, without end. */
export const SPIN = {
  transform: {
    rotate: { startValue: 0, toValue: 360, valueType: 'deg', duration: 1000, repeatCount: -1 },
  },
}
