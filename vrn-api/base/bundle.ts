import type { PageConfig } from '@/compat'
import type { DravoAppOptions, ElementComponent } from '@/renderer'
import type { Traits } from '../common/traits'

/** What differs between page bundles when they start. Each keeps its record in its own folder. */
export interface Bundle {
  /** The host starts the bundle by this name. */
  appName: string
  /** The strip behind the clock on iOS. */
  statusBar: NonNullable<DravoAppOptions['iPhone']>['statusBar']
  route: {
    /** Of the page's record: 1 for home pages, 4 for others. */
    id: number
    name: string
    /** Servers and the host know the page by it, and links lead to it. */
    pagePath: string
    isQuit?: boolean
    isEntry?: boolean
  }
  pageConfig: PageConfig
  /** Whether the page scrolls and refreshes in the page frame; otherwise it does so by itself. */
  hasFrame: boolean
  /** Tags of registered components that lie over the page. */
  overlays: string[]
  /** False keeps the page in the colours of the day, whatever the host says. */
  hasTheme?: boolean
  /** False hands styles to the renderer as they are written, design units unconverted. */
  hasStyleHook?: boolean
  /** Whether errors also go to the product's own servers. */
  hasErrorCgi?: boolean
  /** Whether industries always open their new page; otherwise an experiment decides. */
  hasNewIndustryPage?: boolean
  /** Where servers and host get something else from it than from other bundles. */
  traits?: Traits
  /** Native views that only this page uses, by tag. */
  elements?: Record<string, ElementComponent>
}

export const NOTICES = ['u-modal', 'u-toast', 'u-sheet']

export const FRAME_STYLE = {
  navigationBarTextStyle: 'black',
  navigationBarBackgroundColor: '#F8F8F8',
  navigationStyle: 'custom',
  commonBgColor: 'transparent',
}

/** What shows above the page when it is pulled down is blue. */
export const BLUE_ABOVE = 'linear-gradient(0deg, #f7f7f7 50%, #2470EB 50%)'
