// What the entry of a page bundle puts into the global scope for page code.
import type { Router } from 'vue-router'
import type { PageRecord } from './runtime/page-record'
import type { uni as pageModelApi } from './uni'

/** The app component; before the mount a stand-in without most of its members. */
export interface PageModelApp {
  $router?: Router
  globalData?: Record<string, any>
  getCurrentPages?(): PageEntry[] | undefined
  [member: string]: any
}

/** One page of the stack, the last one being on top. */
export interface PageEntry {
  route?: string
  $page?: PageRecord
  __call_hook?(hook: string, argument?: unknown): boolean
  [member: string]: any
}

export interface PageConfig {
  globalStyle?: {
    /** Background of the page body, a CSS gradient. */
    linearGradient?: string
    /** Backgrounds of elements that answer to touches, pressed and not. */
    activeBgColor?: string
    commonBgColor?: string
    /** Background of the refresh header on the previous generation, which reads no `pullDown`. */
    refreshBackgroundColor?: string
    [style: string]: unknown
  }
  navBar?: {
    /** The registered component that is drawn as the page's head. */
    useCustomComponent?: string
    /** Whether the head scrolls with the page and sticks at its top. */
    isStickyInList?: boolean
  }
  pullDown?: {
    img?: RefreshIcon
    titleColor?: string
    backgroundColor?: string
    /** Whether the refresh header tells when the data was updated. */
    showTime?: boolean
  }
}

type RefreshIcon = 'white' | 'blue'

export interface TabItem {
  pagePath: string
  text?: string
  iconPath?: string
  selectedIconPath?: string
}

declare global {
  var getApp: (() => PageModelApp) | undefined
  var getCurrentPages: () => PageEntry[] | undefined
  var __uniConfig: PageConfig | undefined
  /** The tabs that a page of the previous generation draws by itself. */
  var __tabbar: { list?: TabItem[] } | undefined
  var uni: typeof pageModelApi
}
