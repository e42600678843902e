import type { Component } from 'vue'
import Assistant from './sections/assistant.vue'
import Columns from './sections/columns.vue'
import Community from './sections/community.vue'
import FundCards from './sections/fund-cards.vue'
import InsuredFunds from './sections/insured-funds.vue'
import Indices from './sections/indices.vue'
import Live from './sections/live.vue'
import RedDots from './sections/red-dots.vue'
import Shortcuts from './sections/shortcuts.vue'
import Toolbox from './sections/toolbox.vue'
import Windows from './sections/windows.vue'

/** Sections that only the current generation of the framework shows. */
export const LATER_SECTIONS: Component[] = [
  Windows,
  RedDots,
  Shortcuts,
  Toolbox,
  Assistant,
  Columns,
  Indices,
  InsuredFunds,
  FundCards,
  Live,
  Community,
]
