import { APP_PAGES } from './routes'

function createChoice(value: string) {
  const input = document.createElement('input')
  Object.assign(input, { type: 'radio', name: 'bundle', value })
  const label = document.createElement('label')
  label.append(input, value)
  return label
}

/** Lists the pages that are built, those for developers apart. Answers the first of them. */
export function listPages(ofApp: HTMLElement, forDevelopers: HTMLElement, built: string[]) {
  const own = APP_PAGES.filter((name) => built.includes(name))
  const others = built.filter((name) => !APP_PAGES.includes(name))
  ofApp.append(...own.map(createChoice))
  forDevelopers.append(...others.map(createChoice))
  return own[0] ?? others[0]
}
