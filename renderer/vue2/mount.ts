import type { Instance } from 'vue2/src/types'
import { getAppContext } from '../core/context'
import { DravoDocument } from '../core/document'
import { createRoot, type StartOptions } from '../core/start'
import { addStatusBar } from '../core/status-bar'

export function mount(instance: Instance, rootContainer: string, { iPhone }: StartOptions) {
  const root = createRoot(rootContainer)
  Object.assign(getAppContext()!, { instance, rootContainer })
  // The framework puts its first view in the place of the node that it is given.
  const place = DravoDocument.createComment('')
  root.appendChild(place)
  instance.$mount(place)
  addStatusBar(root, iPhone?.statusBar)
  return instance
}

export function unmount() {
  const instance = getAppContext()!.instance as Instance
  instance.$el.parentNode?.removeChild(instance.$el)
  instance.$destroy()
}
