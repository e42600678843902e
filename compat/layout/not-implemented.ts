import { defineComponent, h } from 'vue'

/** Stands for a component of other platforms: shows its name. */
export const notImplementedComponent = (name: string) =>
  defineComponent({
    name,
    mounted: () => console.error(`uni Component ${name} is not yet implemented into uni2dravo`),
    render: () => h('div', [h('span', name)]),
  })
