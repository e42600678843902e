import type { Component } from 'vue'
import App from './app.vue'
import Canvas from './canvas.vue'
import CoverImage from './cover-image.vue'
import CoverView from './cover-view.vue'
import { notImplementedComponent } from './not-implemented'
import Page from './page.vue'
import SwiperItem from './swiper-item.vue'
import Swiper from './swiper.vue'

/** Components of the page model that native pages do without. */
const MISSING = [
  'Ad AsyncError AsyncLoading Audio Checkbox CheckboxGroup ChooseLocation Editor Form Icon Image',
  'Input Label Map MovableArea Navigator OpenLocation Picker PickerView PickerViewColumn',
  'PreviewImage Progress Radio RadioGroup ResizeSensor RichText ScrollView Slider Switch Text',
  'Textarea Video View WebView',
].flatMap((line) => line.split(' '))

/** Registered for all templates by these names; "DravoPage" is also found as "dravo-page". */
export const layoutComponents: Record<string, Component> = {
  DravoApp: App,
  DravoCanvas: Canvas,
  DravoCoverImage: CoverImage,
  DravoCoverView: CoverView,
  DravoPage: Page,
  DravoSwiper: Swiper,
  DravoSwiperItem: SwiperItem,
  ...Object.fromEntries(
    MISSING.map((name) => [`Dravo${name}`, notImplementedComponent(`Dravo${name}`)]),
  ),
}
