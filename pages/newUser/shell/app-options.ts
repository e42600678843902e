import type { BundleConfig } from '@/vrn-api/base/start-bundle'
import { followScene } from './scene'
import { hideShare, initShare } from './share'

/** What this page's app does that others don't. */
export const appOptions: BundleConfig['app'] = {
  onShow: followScene,
  methods: { hideShare, initShare },
}
