/*
 * Writes each message to the console and, on Android, a prefixed copy to a native module.
 */
import { Native } from '@/renderer'

const write = (level: 'log' | 'error') => (message: string) => {
  console[level](message)
  // Android's log doesn't show the console.
  if (Native.isAndroid()) Native.callNative('ConsoleModule', level, `vrndravo>> ${message}`)
}

export const nativeConsole = { log: write('log'), error: write('error') }
