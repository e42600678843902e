import type { Component } from '../component'
import { createScrollArea } from './scroll-area'

/**
 * A horizontal one follows drags even with `scrollEnabled` false, as in the app: rows that slide
 * open to their buttons are built on it.
 */
export const ScrollView: Component = (view, host) =>
  createScrollArea(view, host, view.props.horizontal ? { enabled: () => true } : {})
