export interface Mask {
  backgroundColor: string
  hideByClick: 0 | 1
}

/** The app's mask over its tab bar. Buttons beside the phone stand for the tabs, and so for it. */
export function createMask(tab: HTMLElement, button: HTMLElement) {
  let goesWhenTapped = false

  function toggle(isShown: boolean) {
    tab.hidden = isShown
    button.hidden = !isShown
  }

  return {
    show({ backgroundColor, hideByClick }: Mask) {
      goesWhenTapped = Boolean(hideByClick)
      button.style.backgroundColor = backgroundColor
      toggle(true)
    },
    hide: () => toggle(false),
    tap: () => toggle(!goesWhenTapped),
  }
}
