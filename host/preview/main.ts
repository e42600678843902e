/// <reference types="vite/client" />
import type { Bundles } from '../bundles'
import { createControls } from './controls'
import { deviceState, devices, startsBelowBar } from './devices'
import { createLog } from './log'
import { showLoginNotice } from './login-notice'
import { createMask, type Mask } from './mask'
import { isCovered, leadsOutside, returnFromOutside, showOutside, type Target } from './outside'
import { forgetStored, startPage, type Page } from './page'
import { listPages } from './page-list'
import { createPhone } from './phone'
import { findBundle } from './routes'
import { listSamples } from './sample-list'
import './style.css'

/**
 * Without a colour, `chooseSigns` gets undefined and the status bar follows what lies behind it
 * again.
 */
interface PageConfiguration {
  app_statusBarTextColor?: 'light' | 'dark'
}

const find = <E extends HTMLElement>(id: string) => document.getElementById(id) as E
const root = document.documentElement

function run(bundles: Bundles) {
  const form = find<HTMLFormElement>('controls')
  const glass = find('screen')
  const firstPage = listPages(find('app-pages'), find('developer-pages'), Object.keys(bundles))
  listSamples(find('samples'))
  const controls = createControls(form, firstPage)
  const phone = createPhone(find('phone'), glass, root.classList.contains('bare'))
  const log = createLog(find('filter'), find('lines'))
  const mask = createMask(find('tab'), find('mask'))
  let page: Page | undefined
  /** The web address that led to the page. */
  let url: string | undefined
  /** The servers' clock runs on from then, also when a page starts again. */
  let chosenAt = Date.now()

  // Ends the running page and clears what it left on the glass, the log and the phone, then starts
  // one from the form's present values. Whatever should count for the new page, such as `url`, has
  // to be set before.
  function start() {
    page?.stop()
    log.restart()
    glass.replaceChildren()
    phone.dim(false)
    phone.chooseSigns()
    mask.hide()

    // What isn't named here stays in `circumstances` and goes to the server with the asker.
    const { bundle, platform, width, night, isOffline, fault, ...circumstances } = controls.read()
    const device = devices[platform][width]
    const isBelowBar = startsBelowBar(platform, circumstances.hostVersion, bundle)
    phone.become(platform, device, isBelowBar)
    root.classList.toggle('night', night)
    page = startPage(glass, {
      bundle: bundles[bundle][platform],
      device: deviceState(device, { platform, night, isOffline }, isBelowBar),
      asker: { circumstances, chosenAt },
      url,
      onTrace: log.add,
      onOutcome: log.finish,
      onDraw: phone.adaptSigns,
      onApp({ action, data }) {
        if (action === 'vibrateShort') phone.vibrate()
        if (action === 'updatePageConfiguration')
          phone.chooseSigns((data as PageConfiguration).app_statusBarTextColor)
        if (action === 'showMask') mask.show(data as Mask)
        if (action === 'hideMask') mask.hide()
        if (action === 'login') showLoginNotice(glass, circumstances.user === 'visitor')
        if (leadsOutside(action)) open(action, data as Target)
      },
    })
    // Has to follow `startPage`, since the worker takes its first message as the launch.
    page.setFault(fault)
  }

  /** Pages that are built open in place of the one that leads there. */
  function open(action: string, target: Target = {}) {
    // `decodeURI` leaves escaped separators alone: "%20" becomes a space, but "%26" stays and
    // can't split a parameter.
    const address = target.url && decodeURI(target.url)
    const bundle = findBundle(address)
    // Without an address, or with a bundle that isn't built, a cover stands for the other page.
    if (!bundle || !bundles[bundle]) return leave(action, { ...target, url: address })
    url = address
    controls.choose({ bundle, tab: '0', params: '' })
    start()
  }

  function leave(action: string, target: Target = {}) {
    // The covered page keeps running, so it gets `onShow` on return; after `navigateBack` it
    // counts as closed, and returning starts it anew.
    page?.tell('onHide')
    const isClosed = action === 'navigateBack'
    showOutside(glass, action, target, isClosed ? start : () => page?.tell('onShow'))
  }

  function showApp(isShown: boolean) {
    phone.dim(!isShown)
    // A page that lies under another one doesn't hear of it.
    if (!isCovered(glass)) page?.tell(isShown ? 'onShow' : 'onHide', { isAppAction: true })
  }

  /** What the app does to a page, by the names of the buttons. */
  const actions: Record<string, () => void> = {
    goAway: () => showApp(false),
    comeBack: () => showApp(true),
    // The lock falls between `onHide` and `onShow`, so the page is already locked when it comes
    // back.
    lock() {
      showApp(false)
      page?.setLocked(true)
      showApp(true)
    },
    showFace() {
      page?.setLocked(false)
      page?.tell('didFinishFaceAuthorize')
    },
    tapTab: () => page?.tell('onDoubleClickTab'),
    // The page hears of the tap even when `hideByClick` is 0 and the mask stays.
    tapMask() {
      mask.tap()
      page?.tell('onHideMask')
    },
    // Each step runs only if the one before returned false: first a cover goes, then a dialog
    // closes or the page takes the key, and at last the page itself is closed.
    back: () => returnFromOutside(glass) || page?.pressBack() || leave('navigateBack'),
    restart: start,
    forget() {
      forgetStored()
      start()
    },
  }

  // One listener serves all buttons; a click on something without a known `data-action` does
  // nothing.
  form.addEventListener('click', ({ target }) => {
    actions[(target as HTMLElement).dataset.action ?? '']?.()
  })
  form.addEventListener('change', ({ target }) => {
    const { name } = target as HTMLInputElement
    // A page chosen by hand was not reached by an address, so the old one must not go along as its
    // `url`.
    if (name === 'bundle') url = undefined
    if (name === 'time') chosenAt = Date.now()
    const { night, isOffline, fault } = controls.read()
    // A running page hears of these; the next start begins with them.
    if (name === 'night') {
      root.classList.toggle('night', night)
      page?.tell('onNightModeChanged', { NightMode: night ? 1 : 0 })
    } else if (name === 'offline') {
      page?.tell('networkStatusDidChange', { network_info: isOffline ? 'NONE' : 'WIFI' })
    } else if (name === 'fault') page?.setFault(fault)
    else start()
  })
  // Only a rebuilt script of the chosen bundle and platform restarts the page; other builds leave
  // it running.
  import.meta.hot?.on('built', (scripts: string[]) => {
    const { bundle, platform } = controls.read()
    if (bundles[bundle][platform].scripts.some((script) => scripts.includes(script))) start()
  })
  start()
}

// Has to come before `run`, which reads this class once when it creates the phone.
root.classList.toggle('bare', new URLSearchParams(location.search).get('bare') === '1')
const answer = await fetch('/dist/bundles.json')
if (answer.ok) run(await answer.json())
// The page loads again by itself when the bundles are there.
else find('stage').textContent = 'Building the pages …'
