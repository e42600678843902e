/*
 * Builds sample contents for one component whose live data is computed from the occasion each time
 * the contents are asked for. The first sample joins the home feed at rank 60; the others name no
 * place, so `placesOf` gives them a spare position ending in their plan id.
 */
import { placedRooms } from '../../live'
import type { Sample } from '../sample'
import { HOME_FEED } from './home'

const AUDIENCE = { live_column_realtime: { audience_targeting_id: 'aud_2041' } }

function broadcast(room: keyof ReturnType<typeof placedRooms>, base = {}): Sample['contents'] {
  return (occasion) => [
    { componentId: 294, base, third: { live_column_realtime: placedRooms(occasion)[room] } },
  ]
}

export const LIVE: Sample[] = [
  {
    name: 'live-on-air',
    planId: 29401,
    contents: broadcast('onAir', AUDIENCE),
    places: [{ ...HOME_FEED, rank: 60 }],
  },
  { name: 'live-reserved', planId: 29402, contents: broadcast('reserved', { title: '明晚直播' }) },
  {
    name: 'live-replay',
    planId: 29403,
    contents: broadcast('replay', {
      live_state_and_title: [{ live_state: 'replay', live_state_title: '精彩回放' }],
    }),
  },
]
