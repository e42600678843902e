import { defineStore } from 'pinia'
import { computed, ref, type Ref } from 'vue'

/** The sheets and dialogs of a page, a flag each. At most one is on. */
export const defineWindowStore = <Name extends string>(names: readonly Name[]) =>
  defineStore('windowStore', () => {
    const open = ref() as Ref<Name | undefined>
    const flags = names.map((name) => [name, computed(() => open.value === name)])
    return {
      ...(Object.fromEntries(flags) as Record<Name, Readonly<Ref<boolean>>>),
      hasWindow: computed(() => Boolean(open.value)),
      /** Switching any window off closes the one that is open. */
      setWindow(name: Name, isOn: boolean) {
        open.value = isOn ? name : undefined
      },
    }
  })
