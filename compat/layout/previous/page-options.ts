/*
 * Turns a page's style, which arrives as props, into the settings of its navigation bar and of its
 * pull to refresh. The title view is settled first, because the bar takes fields from it and the
 * refresh offset depends on its type. Both results are computed once, in `data`, so a prop that
 * changes later does not alter them.
 */
import type { ComponentOptions } from 'vue'
import { upx2px } from '../../uni/units'

type Options = Record<string, any>

const TITLE_HEIGHT = 44
const TRANSPARENT_TYPES: Options = { none: 'default', auto: 'transparent', always: 'float' }
const PENETRATES: Options = { YES: true, NO: false }

/** What a title view may say for the navigation bar, and the name that it has there. */
const BAR_FIELDS = Object.entries({
  backgroundColor: 'backgroundColor',
  buttons: 'buttons',
  titleColor: 'textColor',
  titleSize: 'titleSize',
  titleText: 'titleText',
  type: 'type',
})

const SEARCH_INPUT = {
  autoFocus: false,
  align: 'center',
  color: '#000000',
  backgroundColor: 'rgba(255,255,255,0.5)',
  borderRadius: '0px',
  placeholder: '',
  placeholderColor: '#CCCCCC',
  disabled: false,
}

const REFRESH = {
  support: true,
  color: '#2BD009',
  style: 'circle',
  height: 70,
  range: 150,
  offset: 0,
}

/**
 * An object wins over all else, even over the custom style, and its own `type` replaces the
 * derived one: `transparentTitle` "always" with `{}` gives "float", but without an object it gives
 * "none". With `true`, "auto" is passed over and the type is "default".
 */
function titleViewOf({ navigationStyle, titleNView, transparentTitle }: Options): Options {
  const isCustom = navigationStyle === 'custom'
  const type = TRANSPARENT_TYPES[transparentTitle] ?? (isCustom ? 'none' : 'default')
  if (titleNView && typeof titleNView === 'object') return { type, ...titleNView }
  // `String` makes the text "false" count like the boolean; the empty default gets past this test
  // and keeps the derived type.
  if (String(titleNView) === 'false' || isCustom || transparentTitle === 'always') {
    return { type: 'none' }
  }
  return { type: titleNView === true ? 'default' : type }
}

function navigationBarOf(style: Options, titleView: Options, isRouteQuit: unknown) {
  // `in` also picks fields set to undefined, and these too replace the page's own value, since
  // they are spread after it.
  const given = BAR_FIELDS.filter(([field]) => field in titleView)
  const { searchInput } = titleView
  return {
    loading: false,
    backButton: !style.isQuit && !isRouteQuit,
    backgroundColor: style.navigationBarBackgroundColor,
    textColor: style.navigationBarTextStyle === 'black' ? '#000' : '#fff',
    titleText: style.navigationBarTitleText,
    titleImage: style.titleImage,
    duration: '0',
    timingFunc: '',
    titlePenetrate: PENETRATES[style.titlePenetrate],
    ...Object.fromEntries(given.map(([field, name]) => [name, titleView[field]])),
    ...(searchInput && { searchInput: { ...SEARCH_INPUT, ...searchInput } }),
    shadow: style.navigationBarShadow,
  }
}

function refreshOptionsOf({ pullToRefresh }: Options, { type }: Options) {
  const options = { ...REFRESH, ...pullToRefresh }
  // A "float" bar counts here as one that takes up room, so it gets the extra 44, which is added
  // after the conversion and thus is not scaled.
  const isBelowTitle = type !== 'none' && type !== 'transparent'
  return {
    ...options,
    offset: upx2px(options.offset) + (isBelowTitle ? TITLE_HEIGHT : 0),
    height: upx2px(options.height),
    range: upx2px(options.range),
  }
}

const text = (value = '') => ({ type: String, default: value })
/**
 * A factory, so that page frames do not share one object.
 */
const record = { type: Object, default: () => ({}) }

/** For the page frame: takes the page's style as its inputs, and works out its bar and refresh. */
export const pageOptions: ComponentOptions = {
  props: {
    isQuit: Boolean,
    isEntry: Boolean,
    isTabBar: Boolean,
    tabBarIndex: { type: Number, default: -1 },
    navigationBarBackgroundColor: text('#fff'),
    navigationBarTextStyle: text('white'),
    navigationBarTitleText: text(),
    navigationBarShadow: record,
    navigationStyle: text('default'),
    backgroundColor: text('#ffffff'),
    backgroundTextStyle: text('dark'),
    backgroundColorTop: text('#fff'),
    backgroundColorBottom: text('#fff'),
    onReachBottomDistance: { type: Number, default: 50 },
    disableScroll: Boolean,
    // With Boolean first, the empty text would be taken for true.
    titleNView: { type: [String, Boolean, Object], default: '' },
    pullToRefresh: record,
    titleImage: text(),
    transparentTitle: text(),
    titlePenetrate: text('NO'),
    topWindow: { type: Boolean, default: true },
  },
  data({ $props, $route }: Options) {
    const titleView = titleViewOf($props)
    return {
      navigationBar: navigationBarOf($props, titleView, $route.meta.isQuit),
      refreshOptions: refreshOptionsOf($props, titleView),
    }
  },
}
