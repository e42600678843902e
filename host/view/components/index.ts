import type { Component } from '../component'
import { F2ChartView } from './F2ChartView'
import { FixedView } from './FixedView'
import { Image } from './Image'
import { ListView } from './ListView'
import { ListViewItem } from './ListViewItem'
import { LottieView } from './LottieView'
import { Modal } from './Modal'
import { PullFooterView, PullHeaderView } from './PullView'
import { RefreshWrapper, RefreshWrapperItemView } from './RefreshWrapper'
import { RichText } from './RichText'
import { ScrollView } from './ScrollView'
import { StaticWebView } from './StaticWebView'
import { Text } from './Text'
import { TextInput } from './TextInput'
import { View } from './View'
import { ViewPager } from './ViewPager'
import { ViewPagerItem } from './ViewPagerItem'
import { WaterfallView } from './WaterfallView'
import { WebView } from './WebView'

/** Every native view this host draws, by the name that scripts call it by. */
export const components: Record<string, Component> = {
  F2ChartView,
  FixedView,
  Image,
  ListView,
  ListViewItem,
  LottieView,
  Modal,
  PullFooterView,
  PullHeaderView,
  RefreshWrapper,
  RefreshWrapperItemView,
  RichText,
  RootView: View,
  ScrollView,
  StaticWebView,
  Text,
  TextInput,
  View,
  ViewPager,
  ViewPagerItem,
  WaterfallItem: View,
  WaterfallView,
  WebView,
}
