import type { ComputedRef, InjectionKey } from 'vue'

/** Under this key a row tells its columns the space between them, across and down. */
export const rowContextKey: InjectionKey<ComputedRef<readonly number[]>> = Symbol('rowContextKey')

const ALONG: Record<string, string | undefined> = {
  start: 'flex-start',
  center: 'center',
  end: 'flex-end',
  'space-between': 'space-between',
  'space-around': 'space-around',
}
const ACROSS: Record<string, string | undefined> = {
  top: 'flex-start',
  middle: 'center',
  bottom: 'flex-end',
}

export const toAlignment = ({ align = '', justify = '' }) => ({
  justifyContent: ALONG[justify],
  alignItems: ACROSS[align],
})
