/*
 * Starts Chromium from the program named in CHROMIUM or else from the first match on PATH, and
 * throws if there is neither.
 */
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { chromium } from 'playwright-core'

const NAMES = ['chromium', 'chromium-browser', 'google-chrome']

/**
 * Folders go before names: google-chrome in the first folder beats chromium in the second.
 */
const findOnPath = () =>
  (process.env.PATH ?? '')
    .split(delimiter)
    .flatMap((folder) => NAMES.map((name) => join(folder, name)))
    .find(existsSync)

/** The machine's own Chromium. */
export function launchBrowser() {
  const executablePath = process.env.CHROMIUM ?? findOnPath()
  if (!executablePath) throw new Error('Install Chromium, or set CHROMIUM to its program file.')
  return chromium.launch({ executablePath })
}
