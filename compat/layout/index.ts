// The files bear the names of their components: reports name the one that a component lies in.
import type { Component } from 'vue'
import DravoApp from './DravoApp.vue'
import DravoCanvas from './DravoCanvas.vue'
import DravoCoverImage from './DravoCoverImage.vue'
import DravoCoverView from './DravoCoverView.vue'
import DravoSwiper from './DravoSwiper.vue'
import DravoSwiperItem from './DravoSwiperItem.vue'
import { notImplementedComponent } from './not-implemented'
import DravoPage from './Page.vue'

/** Components of the page model that native pages do without. */
const MISSING = [
  'Ad AsyncError AsyncLoading Audio Checkbox CheckboxGroup ChooseLocation Editor Form Icon Image',
  'Input Label Map MovableArea Navigator OpenLocation Picker PickerView PickerViewColumn',
  'PreviewImage Progress Radio RadioGroup ResizeSensor RichText ScrollView Slider Switch Text',
  'Textarea Video View WebView',
].flatMap((line) => line.split(' '))

/** Registered for all templates by these names; "DravoPage" is also found as "dravo-page". */
export const layoutComponents: Record<string, Component> = {
  DravoApp,
  DravoCanvas,
  DravoCoverImage,
  DravoCoverView,
  DravoPage,
  DravoSwiper,
  DravoSwiperItem,
  ...Object.fromEntries(
    MISSING.map((name) => [`Dravo${name}`, notImplementedComponent(`Dravo${name}`)]),
  ),
}
