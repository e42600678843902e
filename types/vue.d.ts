/**
 * Gives every imported `.vue` file one loose component type, with unchecked props.
 */
declare module '*.vue' {
  import type { DefineComponent } from 'vue'
  const component: DefineComponent<any, any, any>
  export default component
}
