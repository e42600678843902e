import { defineStore } from 'pinia'

/** The bubble of actions over a pressed row. `top` is the row's, in the window. */
export const useToolStore = defineStore('toolStore', {
  state: () => ({ show: false, top: 0, index: 0 }),

  actions: {
    set({ top, index }: { top: number; index: number }) {
      this.$patch({ show: true, top, index })
    },

    reset() {
      // Every scroll event comes here.
      if (this.show) this.$reset()
    },
  },
})
