// The vendor script: what every page bundle takes from the global DravoVendor.
import * as pinia from 'pinia'
import * as vue from 'vue'
import * as vueRouter from 'vue-router'
import * as renderer from '@/renderer'

Object.assign(globalThis, { DravoVendor: { pinia, renderer, vue, vueRouter } })
