/** Computes only once what `compute` makes of a value. */
export function remember<From, To>(compute: (value: From) => To) {
  const known = new Map<From, To>()
  return (value: From) => {
    let result = known.get(value)
    if (result === undefined) known.set(value, (result = compute(value)))
    return result
  }
}
