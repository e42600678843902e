import { getImageSize } from './functions'
import { imageUrl } from './image-url'
import { readColour } from './style'

/** In fractions of the screen. */
interface Place {
  centerX?: number
  centerY?: number
  width?: number
  height?: number
}

interface PopupWindow {
  mask: { color: string; interactionEnabled: 0 | 1 }
  /** A picture's address (0), or a vector animation (1). */
  material: { type: 0 | 1; info: string; position: Place }
  /** Without a position it covers the material. */
  hotspots: { id: number; position?: Place }[]
  closeButton: { show: 0 | 1; img?: string; position?: Place }
}

const CLOSED = 0

const percent = (share?: number) => (share === undefined ? '' : `${share * 100}%`)

function place<E extends HTMLElement>(element: E, { centerX, centerY, width, height }: Place): E {
  Object.assign(element.style, {
    left: percent(centerX),
    top: percent(centerY),
    width: percent(width),
    height: percent(height),
  })
  return element
}

/** In a dialog's form a button closes the dialog, which then has the button's value. */
function button(className: string, label: string, value: number) {
  const element = document.createElement('button')
  return Object.assign(element, { className, ariaLabel: label, value: `${value}` })
}

function loadImage(address: string) {
  const image = document.createElement('img')
  image.src = imageUrl(address)
  return image
}

function drawMaterial({ type, info, position }: PopupWindow['material']) {
  const element = place(document.createElement('div'), position)
  // This host has no player: the drawing of its name stands for an animation, or else a frame.
  const { nm: name } = type === 1 ? JSON.parse(info) : { nm: '' }
  const address = type === 0 ? info : name && `/images/${name}.svg`
  element.className = address ? 'material' : 'material animation'
  element.append(address ? loadImage(address) : 'Animation')
  return element
}

function drawCloseButton({ img, position = {} }: PopupWindow['closeButton']) {
  const element = place(button('close', 'Close', CLOSED), position)
  element.append(img ? loadImage(img) : '✕')
  return element
}

function drawWindow({ mask, material, hotspots, closeButton }: PopupWindow) {
  const form = document.createElement('form')
  form.method = 'dialog'
  const background = button('mask', 'Mask', CLOSED)
  background.style.backgroundColor = readColour(mask.color)
  background.disabled = !mask.interactionEnabled
  const picture = drawMaterial(material)
  form.append(background, picture)
  for (const { id, position } of hotspots) {
    const hotspot = button('hotspot', `Hotspot ${id}`, id)
    if (position) form.append(place(hotspot, position))
    else picture.append(hotspot)
  }
  if (closeButton.show) form.append(drawCloseButton(closeButton))
  return form
}

/** Covers the screen until a button of its form is tapped, and answers that button's value. */
export function showDialog(screen: HTMLElement, kind: string, form: Node) {
  const dialog = document.createElement('dialog')
  Object.assign(dialog, { className: `popup ${kind}`, open: true })
  dialog.append(form)
  screen.append(dialog)
  return new Promise<string>((resolve) => {
    dialog.onclose = () => {
      dialog.remove()
      resolve(dialog.returnValue)
    }
  })
}

/** Answers the id of the hotspot that was tapped, or 0; nothing when there is no picture to show. */
export async function showPopupWindow(screen: HTMLElement, popup: PopupWindow) {
  const { type, info } = popup.material
  if (type === 0 && !(await getImageSize(info))) return undefined

  return Number(await showDialog(screen, '', drawWindow(popup)))
}

/** False when none is open. */
export function closePopupWindow(screen: HTMLElement) {
  const dialog = screen.querySelector<HTMLDialogElement>('.popup:last-child')
  dialog?.close()
  return Boolean(dialog)
}
