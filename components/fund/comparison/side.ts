/** The reference or the product, as a panel shows it. */
export interface Side {
  name?: string
  rate: string
  desc?: string
}
