import type { Component } from 'vue'

/** Sections that only the current generation of the framework shows. */
export const LATER_SECTIONS: Component[] = []
