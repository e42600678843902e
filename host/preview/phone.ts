import type { Device } from './devices'
import { signsAt } from './contrast'

/** The phone around the page: its measures, status bar and home bar. */
export function createPhone(phone: HTMLElement, glass: HTMLElement, isLifeSize: boolean) {
  const stage = phone.parentElement!
  const time = phone.querySelector('time')!

  /** The colour that the page has chosen for the status bar. */
  let chosenSigns: string | undefined

  function fit() {
    const room = [stage.clientWidth / phone.offsetWidth, stage.clientHeight / phone.offsetHeight]
    phone.style.zoom = isLifeSize ? '1' : `${Math.min(1, ...room)}`
  }

  function showTime() {
    const now = new Date().toLocaleTimeString('en-GB', { hour: '2-digit', minute: '2-digit' })
    // Pictures of the same page should be the same.
    time.textContent = isLifeSize ? '9:41' : now
  }

  /** Keeps the bars readable on whatever the page shows behind them. */
  function adaptSigns() {
    const { left, top, right, bottom } = glass.getBoundingClientRect()
    phone.dataset.signs = chosenSigns ?? signsAt(left + 50, top + 20)
    phone.dataset.homeBar = signsAt((left + right) / 2, bottom - 10)
  }

  showTime()
  setInterval(showTime, 1000)
  new ResizeObserver(fit).observe(stage)
  glass.addEventListener('scroll', adaptSigns, true)

  return {
    adaptSigns,
    chooseSigns(signs?: string) {
      chosenSigns = signs
      adaptSigns()
    },
    become(
      platform: string,
      { width, height, radius, statusBarHeight, cutout }: Device,
      isBelowBar: boolean,
    ) {
      phone.classList.toggle('below-bar', isBelowBar)
      Object.assign(phone.dataset, { platform, cutout })
      const sizes = { width, height, radius, 'status-bar': statusBarHeight }
      Object.entries(sizes).forEach(([name, size]) =>
        phone.style.setProperty(`--${name}`, `${size}px`),
      )
      fit()
    },
    vibrate: () => phone.animate({ translate: ['2px', '-2px', '0'] }, 90),
    dim: (isDimmed: boolean) => phone.classList.toggle('away', isDimmed),
  }
}
