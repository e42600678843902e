/*
 * Gathers the sample lists of the other modules under the names the panel shows, and joins them
 * into one list for code that needs no grouping. A new family has to be imported and entered in
 * FAMILIES; SAMPLES then takes it up by itself.
 */
import type { Sample } from '../sample'
import { ASSISTANT, RED_DOTS } from './assistant'
import { CALENDARS } from './calendars'
import { COLUMNS } from './columns'
import { COMMUNITY } from './community'
import { FUND_OFFERS } from './fund-offers'
import { FUND_PICKS } from './fund-picks'
import { HOME } from './home'
import { LIVE } from './live'
import { HOME_WIDGETS } from './home-widgets'
import { INDICES } from './indices'
import { MINE } from './mine'
import { SECTOR_COLUMNS } from './sectors'
import { TOOLBOX } from './toolbox'
import { TRIAL_GOLD } from './trial-gold'
import { VISITORS } from './visitors'
import { WATCHLIST } from './watchlist'
import { WINDOWS } from './windows'

/** One file a family; the panel groups the samples by these names. */
export const FAMILIES: Record<string, Sample[]> = {
  Columns: COLUMNS,
  'Recommended products': FUND_PICKS,
  'New funds and comparisons': FUND_OFFERS,
  Community: COMMUNITY,
  'Live broadcasts': LIVE,
  'Earnings calendars': CALENDARS,
  Indices: INDICES,
  Sectors: SECTOR_COLUMNS,
  Windows: WINDOWS,
  Assistant: ASSISTANT,
  'Red dots': RED_DOTS,
  Toolbox: TOOLBOX,
  'Trial gold': TRIAL_GOLD,
  'Home feeds and banners': HOME,
  'Home widgets': HOME_WIDGETS,
  Watchlist: WATCHLIST,
  'Mine page': MINE,
  "Visitors' home page": VISITORS,
}

/**
 * Keeps the order of FAMILIES and, within a family, that of its list. It is made once at load, so
 * contents that are functions still run later.
 */
export const SAMPLES = Object.values(FAMILIES).flat()
