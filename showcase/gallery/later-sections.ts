import type { Component } from 'vue'
import Columns from './sections/columns.vue'

/** Sections that only the current generation of the framework shows. */
export const LATER_SECTIONS: Component[] = [Columns]
