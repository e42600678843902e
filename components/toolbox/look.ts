/** What a page has otherwise than this screen has it by itself. */
export interface ToolboxLook {
  /** Added to the style of the picture beside the slogan. */
  sloganPicture?: object
  /** Of a tool, in the host's pixels. */
  itemWidth?: number
  /** Above the tabs. */
  tabPadding?: string
  groupTitleWeight?: number
  slideMode?: 'cover' | 'stretch'
  /** The banner turns on from its own slide, whatever people have swiped to. */
  ignoresSwipes?: boolean
}
