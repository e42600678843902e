import { defineStore } from 'pinia'
import type { App } from 'vue'

/** What components have as `$store`. */
const useStore = defineStore('newUser', {
  state: () => ({ ENV: { SERVER_TIME: '', SERVER_TIME_STR: '' } }),
  actions: {
    updateValue(entries?: object) {
      Object.assign(this.$state, entries)
    },
    updateEnvValue(entries?: object) {
      Object.assign(this.ENV, entries)
    },
    // Their work has moved into the library.
    fetchServerTime() {},
    init() {},
  },
  outlivesPage: true,
})

export const attachStore = (app: App) =>
  void Object.assign(app.config.globalProperties, { $store: useStore() })
