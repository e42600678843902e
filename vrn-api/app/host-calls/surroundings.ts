// What lies around the page.
import { askHost, tellHost } from './ask'

/** Asks the host to tell the page of an event. */
export const onEvent = (params?: { event?: string }) => askHost('onEvent', params)

/** Tells the host of an event. */
export const tellEvent = (params: { event: string; bundleName?: string }) =>
  tellHost('onEvent', params)

export const updatePageConfiguration = (params?: { app_statusBarTextColor?: 'light' | 'dark' }) =>
  askHost('updatePageConfiguration', params)

/** Offers to put a widget on the desktop. */
export const requestAppWidget = async (params?: { type?: string }) =>
  (await askHost<object>('requestAppWidget', params)).data || {}

export const vibrateShort = (params?: { type?: 'light' }) => askHost('vibrateShort', params)
