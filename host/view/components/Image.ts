/*
 * Draws an image as a CSS layer of a box instead of an img in the page. A detached img tries the
 * address first; its outcome decides between the source and `defaultSource`, repaints the box and
 * is emitted. `draw`, `show` and `load` share `props`, `source` and `loaded`, so a picture that
 * arrives late is painted with the latest properties.
 */
import type { Component, Props } from '../component'
import { imageUrl } from '../image-url'
import { box, paint } from '../paint'
import { colour, type Css } from '../style'

const SIZES: Record<string, string> = {
  cover: 'cover',
  contain: 'contain',
  stretch: '100% 100%',
  repeat: 'auto',
  center: 'auto',
}

function picture(address: string, { style, resizeMode = 'cover' }: Props): Css {
  // A mode in the style goes before the property; one that `SIZES` doesn't know is sized like
  // cover.
  const mode = style.resizeMode ?? resizeMode
  const layer = {
    image: `url("${imageUrl(address)}")`,
    size: SIZES[mode] ?? 'cover',
    position: 'center',
    origin: 'border-box',
    repeat: mode === 'repeat' ? 'repeat' : 'no-repeat',
  }
  // A tint fills the shape of the image.
  const kind = style.tintColor ? 'mask' : 'background'
  const css = Object.entries(layer).map(([name, value]) => [`${kind}-${name}`, value])
  if (style.tintColor) css.push(['background-color', colour(style.tintColor) ?? ''])
  return Object.fromEntries(css)
}

export const Image: Component = (view, { css, emit }) => {
  const element = box()
  let props: Props
  let source = ''
  let loaded = false

  function show() {
    const address = loaded ? source : props.defaultSource
    paint(element, { ...css(props.style), ...(address && picture(address, props)) })
  }

  function load(address: string) {
    const image = document.createElement('img')
    const settle = (name: string, params: Record<string, any>) => {
      // The source may have changed while this address was loading; its late result must neither
      // repaint nor be reported.
      if (address !== source) return
      loaded = name === 'load'
      show()
      emit(view, name, params)
    }
    image.onload = () =>
      settle('load', { width: image.naturalWidth, height: image.naturalHeight, url: address })
    image.onerror = () => settle('error', { errMsg: `can't load ${address}` })
    image.src = imageUrl(address)
  }

  return {
    element,
    draw(next) {
      props = next
      // An unchanged address isn't loaded again, however often the view is drawn. After a change
      // the default picture shows until the new one is there.
      if (source !== (next.src ?? '')) {
        source = next.src ?? ''
        loaded = false
        if (source) load(source)
      }
      show()
    },
  }
}
