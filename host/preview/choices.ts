import type { Platform } from '../bundles'
import { USUAL, type Circumstances, type User } from '../circumstances'
import type { Fault } from '../server/faults'

/** What the preview shows. */
export interface Choices extends Circumstances {
  bundle: string
  platform: Platform
  width: number
  night: boolean
  isOffline: boolean
  fault?: Fault
}

/** The choices as texts, by their names in the address and in the panel. */
export type Fields = Record<string, string>

const flag = (isOn?: boolean) => (isOn ? '1' : '0')

/** What isn't chosen is as usual. */
export function toFields(chosen: Partial<Choices>): Fields {
  return {
    bundle: chosen.bundle ?? '',
    platform: chosen.platform ?? 'ios',
    width: `${chosen.width ?? 375}`,
    night: flag(chosen.night),
    offline: flag(chosen.isOffline),
    fault: chosen.fault ?? '',
    user: chosen.user ?? USUAL.user,
    level: `${chosen.memberLevel ?? USUAL.memberLevel}`,
    gesture: flag(chosen.hasGesturePassword),
    host: chosen.hostVersion ?? USUAL.hostVersion,
    newer: chosen.newerVersion ?? '',
    time: chosen.time ?? '',
    tab: flag(chosen.isFromTab),
    params: `${new URLSearchParams(chosen.startParams as Fields)}`,
  }
}

export function toChoices(fields: Fields): Choices {
  return {
    bundle: fields.bundle,
    platform: fields.platform as Platform,
    width: Number(fields.width),
    night: fields.night === '1',
    isOffline: fields.offline === '1',
    fault: (fields.fault as Fault) || undefined,
    user: fields.user as User,
    memberLevel: Number(fields.level),
    hasGesturePassword: fields.gesture === '1',
    hostVersion: fields.host,
    newerVersion: fields.newer,
    time: fields.time,
    isFromTab: fields.tab === '1',
    startParams: Object.fromEntries(new URLSearchParams(fields.params)),
  }
}
