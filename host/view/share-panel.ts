/*
 * Builds a sheet over the page that shows what is being shared, with a button for each scene on
 * offer. Everything sits in a form of method "dialog", so a click on a button closes the dialog
 * with that button's value. The mask and Cancel are given no value, which is how they stand for no
 * choice.
 */
import type { ShareRequest } from '../share-request'
import { imageUrl } from './image-url'
import { showDialog } from './popup-window'

const SCENES: Record<string, string | undefined> = {
  appMessage: 'Friends',
  timeline: 'Timeline',
  savePicture: 'Save',
  systemShare: 'More',
  addShortcut: 'Desktop',
}

function make<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  properties: Partial<HTMLElementTagNameMap[Tag]>,
  ...children: (Node | string)[]
) {
  const element = Object.assign(document.createElement(tag), properties)
  element.append(...children)
  return element
}

function drawScene(scene: string) {
  // A scene missing from the table is shown under its own id, so it can still be chosen.
  const name = SCENES[scene] ?? scene
  const sign = make('i', { ariaHidden: 'true' }, name[0].toUpperCase())
  return make('button', { value: scene, title: scene }, sign, name)
}

/** Shows what is shared until a scene is chosen, and answers that; the empty text for none. */
export function showSharePanel(screen: HTMLElement, { info = [], preview }: ShareRequest) {
  const { type, imgUrl, title = '', link = '' } = info[0]?.config ?? {}
  // A preview's picture wins; imgUrl counts only when the first entry shares a picture.
  const address = preview?.imageUrl ?? (type === 'picture' ? imgUrl : undefined)
  const picture = address && make('img', { src: imageUrl(address), alt: 'Shared picture' })
  const mask = make('button', { className: 'backdrop', ariaLabel: 'Mask' }, picture || '')
  mask.style.backgroundColor = preview?.maskColor ?? ''

  const sheet = make(
    'section',
    {},
    make('h2', {}, title ? `The app shares “${title}”` : 'The app shares this picture'),
    make('p', {}, link),
    make('div', {}, ...info.map(({ scene }) => drawScene(scene))),
    make('button', {}, 'Cancel'),
  )
  return showDialog(screen, 'share-panel', make('form', { method: 'dialog' }, mask, sheet))
}
