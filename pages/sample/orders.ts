/*
 * Keeps the sample's orders in a store that starts with ten and saves them to a local cache. A
 * purchase goes to the front of the list, and the total follows from the list.
 */
import { defineStore } from 'pinia'
import { createLocalCacheStore } from '@/vrn-api/common/timed-cache'

interface Order {
  id: number
  amount: number
  note: string
}

/** Still there when the page starts again. */
export const useOrders = defineStore('sampleOrders', {
  state: () => ({
    orders: [10, 9, 8, 7, 6, 5, 4, 3, 2, 1].map((id): Order => ({
      id,
      amount: 1000,
      note: 'Monthly plan',
    })),
  }),
  getters: {
    total: ({ orders }) => orders.reduce((sum, order) => sum + order.amount, 0),
  },
  actions: {
    // The id is the list's length plus one, so the first purchase after the ten gets 11; ids stay
    // unique only while no order is removed.
    buy(amount: number, note: string) {
      this.orders.unshift({ id: this.orders.length + 1, amount, note })
    },
  },
  persist: [{ paths: ['orders'], storage: createLocalCacheStore() }],
})
