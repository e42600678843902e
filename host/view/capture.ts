/** The address of a PNG of an element, also of one that lies off the screen. */
export async function capture(element: HTMLElement) {
  const { domToBlob } = await import('modern-screenshot')
  // Its own measure would include the zoom that fits the phone into the window.
  const size = { width: element.offsetWidth, height: element.offsetHeight }
  return URL.createObjectURL(await domToBlob(element, { ...size, scale: 3 }))
}
