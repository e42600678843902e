const PROMPT = `<form method="dialog">
  <h2>The app asks for the gesture password</h2>
  <button value="">Refuse</button><button value="unlock">Unlock</button>
</form>`

/** Stands for the app's password screen. Answers whether the person has passed it. */
export function askToUnlock(screen: HTMLElement) {
  const dialog = document.createElement('dialog')
  Object.assign(dialog, { className: 'popup unlock', open: true, innerHTML: PROMPT })
  screen.append(dialog)
  return new Promise<boolean>((resolve) => {
    dialog.onclose = () => {
      dialog.remove()
      resolve(dialog.returnValue === 'unlock')
    }
  })
}
