import { DravoBridge } from './dravo-bridge'

/** Errors would cross to the host as empty records. */
const toPlain = (content: unknown) =>
  content instanceof Error ? { message: content.message, stack: content.stack } : content

const tellHost = (operation: string) => (content: unknown) => {
  try {
    DravoBridge.invokeWithoutResult('Wardel', operation, toPlain(content))
  } catch (error) {
    console.warn(`Wardel ${operation} failed`, error)
  }
}

/** The monitoring SDK, which the host runs. It never throws. */
export const wardel = {
  info: tellHost('info'),
  reportEvent: tellHost('reportEvent'),
  report: tellHost('report'),
  error: tellHost('error'),
  /** How long something took: `name` and `duration`, in ms. */
  reportDuration: tellHost('reportDuration'),
  /** Who and where the later reports are about. */
  setConfig: tellHost('setConfig'),
  /** Kept in the device's own log. */
  infoAll: tellHost('infoAll'),
}
