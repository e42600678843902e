import { showDialog } from './popup-window'

const PROMPT = `<form method="dialog">
  <h2>The app asks for the gesture password</h2>
  <button value="">Refuse</button><button value="unlock">Unlock</button>
</form>`

/** Stands for the app's password screen. Answers whether the person has passed it. */
export async function askToUnlock(screen: HTMLElement) {
  const form = document.createRange().createContextualFragment(PROMPT)
  return (await showDialog(screen, 'unlock', form)) === 'unlock'
}
