export const PAGE_ID = '100000000122'

/** What stands where on the page. */
export const POSITION = {
  tabs: `${PAGE_ID}0001`,
  fundPicks: `${PAGE_ID}0002`,
  mainCard: `${PAGE_ID}0003`,
  pendant: `${PAGE_ID}0004`,
  header: `${PAGE_ID}0005`,
  search: `${PAGE_ID}0006`,
  /** Draws nothing: it says what the header shows, and which positions it counts. */
  virtual: `${PAGE_ID}0016`,
  discussion: `${PAGE_ID}0041`,
  /** Says which blocks the page has. */
  switches: `${PAGE_ID}0048`,
}
