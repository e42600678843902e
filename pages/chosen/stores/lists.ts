/*
 * Gives the fund, index and holding lists a Pinia store each, and hands callers the one that
 * belongs to a tab.
 */
import { defineStore } from 'pinia'
import { ref } from 'vue'
import type { Tab } from '@/vrn-services/model/watchlist/tabs'
import { createList } from './create-list'
import { createFundList, createIndexList } from './suggestions'
import { useTabStore } from './tab'

export const useChosenList = defineStore('chosenList', createFundList)

export const useIndexList = defineStore('indexList', createIndexList)

export const useHoldList = defineStore('holdList', () => {
  /** Whether the shared picture shows amounts. */
  const showInCome = ref(true)
  const setIncome = (isOn: boolean) => {
    showInCome.value = isOn
  }
  return { ...createList('holding'), showInCome, setIncome }
})

/**
 * Holds the store functions, not stores: each is called at lookup, so a list is set up only when
 * somebody first asks for it.
 */
const STORES = { chosen: useChosenList, index: useIndexList, holding: useHoldList }

export type ListStore = ReturnType<(typeof STORES)[Tab]>

export const useListStore = (tab: Tab): ListStore => STORES[tab]()

/** Of the tab that is shown at this moment. */
export const useCurrentList = () => useListStore(useTabStore().currentTab)
