const COLOURS = [
  ['#5b9bff', '#1f5fd0'],
  ['#ffa25c', '#ed5454'],
  ['#5fc98f', '#2b8a6e'],
  ['#a68bff', '#5f55d6'],
  ['#8497bd', '#46587f'],
]

/** A style that tells neighbours apart; white reads well on all of them. */
export const groundOf = (index: number) => ({
  backgroundImage: `linear-gradient(150deg, ${COLOURS[index % COLOURS.length]})`,
})
