const TITLES: Record<string, string> = {
  navigateTo: 'The app opens another page',
  navigateBack: 'The app closes the page',
  openMiniApp: 'The app opens a mini program',
  openMiniAppInYaxle: 'The messenger opens a mini program',
  jumpYaxleAPP: 'The app opens the messenger',
  requestAppWidget: 'The app adds a widget to the desktop',
}

/** An address, a mini program and its page, or a type of widget. */
export interface Target {
  url?: string
  appId?: string
  pagePath?: string
  path?: string
  type?: string
}

const describe = ({ url, appId, pagePath, path, type }: Target) =>
  [url, appId, pagePath, path, type].filter(Boolean).join(' ')

/** Covers the page with what the app would open; `onBack` is called when the person returns. */
export function showOutside(
  screen: HTMLElement,
  action: string,
  target: Target,
  onBack: () => void,
) {
  const sheet = document.createElement('div')
  sheet.className = 'outside'
  const title = document.createElement('h2')
  title.textContent = TITLES[action]
  const address = document.createElement('p')
  address.textContent = describe(target)
  const back = Object.assign(document.createElement('button'), { type: 'button' })
  back.textContent = 'Back to the page'
  back.onclick = () => {
    sheet.remove()
    onBack()
  }
  sheet.append(title, address, back)
  screen.append(sheet)
}

const findBack = (screen: HTMLElement) =>
  screen.querySelector<HTMLElement>('.outside:last-child button')

export const isCovered = (screen: HTMLElement) => Boolean(findBack(screen))

/** False when the page itself is shown. */
export function returnFromOutside(screen: HTMLElement) {
  const back = findBack(screen)
  back?.click()
  return Boolean(back)
}

export const leadsOutside = (action: string) => action in TITLES
