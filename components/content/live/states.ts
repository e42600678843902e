/** The states of a broadcast that pages tell apart. In all others there is nothing to watch. */
const liveStateEnums = {
  LIVE_STATE_START_LIVE: 5,
  LIVE_STATE_PAUSE_LIVE: 6,
  LIVE_STATE_ANCHOR_STOP_LIVE: 7,
  LIVE_STATE_SUBSCRIBE: 10,
  LIVE_STATE_PLAYBACK: 12,
  LIVE_STATE_TRANSCODING: 13,
  LIVE_STATE_PUBLISHING: 14,
  LIVE_STATE_SUBSCRIBE_CAN_LIVE: 16,
  LIVE_STATE_REPLAY_EDIT: 17,
  LIVE_STATE_REPLAY_EDIT_TRANSCODING: 18,
  LIVE_STATE_TRIAL_LIVE: 19,
  LIVE_STATE_STOP_STREAM: 51,
}

export type LiveState = number | string | undefined

type Name<Key = keyof typeof liveStateEnums> = Key extends `LIVE_STATE_${infer Own}` ? Own : never

const isOneOf =
  (...names: Name[]) =>
  (state: LiveState) =>
    names.some((name) => liveStateEnums[`LIVE_STATE_${name}`] === Number(state))

const ON_AIR: Name[] = ['START_LIVE', 'PAUSE_LIVE', 'STOP_STREAM']
const RESERVED: Name[] = ['SUBSCRIBE', 'SUBSCRIBE_CAN_LIVE', 'TRIAL_LIVE']
const RECORDED: Name[] = [
  'PLAYBACK',
  'TRANSCODING',
  'PUBLISHING',
  'REPLAY_EDIT',
  'REPLAY_EDIT_TRANSCODING',
]

export const isLiveLiving = isOneOf(...ON_AIR)
export const isLiveReserve = isOneOf(...RESERVED)
export const isLiveReplay = isOneOf('PLAYBACK')
/** It has a replay, or one is being made. */
export const isLiveRecorded = isOneOf(...RECORDED)
/** There is a page to open. */
export const isLiveJumpable = isOneOf(...ON_AIR, ...RESERVED, ...RECORDED, 'ANCHOR_STOP_LIVE')
export const isWorthPolling = isOneOf(...ON_AIR, 'SUBSCRIBE')
