/** What `fund-face` shows; what is empty is left out. */
export interface Face {
  tip?: string
  name?: string
  tags: { text: string; theme: string }[]
  rate: string
  rateClass: string
  /** A range is set in smaller figures. */
  isRange?: boolean
  caption?: string
  holding?: { figure: string | number; unit?: string; caption: string }
  drawdown?: string
}
