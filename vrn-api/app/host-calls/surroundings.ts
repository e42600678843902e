// What lies around the page.
import { askHost } from './ask'

/** Tells the host of an event, or asks it to tell the page of one. */
export const onEvent = (params?: { event?: string }) => askHost('onEvent', params)

export const updatePageConfiguration = (params?: { app_statusBarTextColor?: 'light' | 'dark' }) =>
  askHost('updatePageConfiguration', params)

/** Offers to put a widget on the desktop. */
export const requestAppWidget = async (params?: { type?: string }) =>
  (await askHost<object>('requestAppWidget', params)).data || {}

export const vibrateShort = (params?: { type?: 'light' }) => askHost('vibrateShort', params)
