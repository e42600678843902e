import { boxOf, type Drawn } from './component'
import { imageUrl } from './image-url'
import type { Ruler } from './ruler'

/** What scripts can ask of any native view. */
export function createFunctions({ frameOf }: Ruler) {
  const shared: Record<string, (element: Element) => unknown> = {
    measureInWindow: frameOf,
    measureInAppWindow: frameOf,
    getBoundingClientRect: frameOf,
    setPressed: () => {},
    setHotspot: () => {},
  }
  return (drawn: Drawn, name: string) =>
    drawn.functions?.[name] ?? (shared[name] && (() => shared[name](boxOf(drawn))))
}

/** Needs no view, but a browser; no answer for an image that can't be loaded. */
export async function getImageSize(url: string) {
  const image = document.createElement('img')
  image.src = imageUrl(url)
  const isLoaded = await image.decode().then(
    () => true,
    () => false,
  )
  return isLoaded ? { width: image.naturalWidth, height: image.naturalHeight } : undefined
}
