import { toChoices, toFields, type Fields } from './choices'

type Control = HTMLInputElement | HTMLSelectElement

/** Shows the value in a control; false when it is none of this control's. */
function offer(control: Control, value: string) {
  if (control.type === 'radio') return (control.checked = control.value === value)
  // Setting the same value again would disturb someone who is typing a date.
  if (control.value !== value) control.value = value
  return Boolean(control.value) === Boolean(value) && control.checkValidity()
}

/**
 * The form on the left and the address say the same: either can be used to choose what is shown.
 * Controls of the same name are ways to the same choice, such as a list of ready values and a text
 * field. What has `data-pages="index mine"` shows only with these pages. The form must be complete.
 */
export function createControls(form: HTMLFormElement, firstBundle: string) {
  const address = new URLSearchParams(location.search)
  const usual = toFields({ bundle: firstBundle })
  const fields = { ...usual }

  /** A value that no control knows counts as the usual one. */
  function set(name: string, value: string) {
    const controls = [...form.querySelectorAll<Control>(`[name="${name}"]`)]
    const isKnown = controls.filter((control) => offer(control, value)).length > 0
    if (!isKnown) for (const control of controls) offer(control, usual[name])
    fields[name] = isKnown ? value : usual[name]
    if (fields[name] === usual[name] && name !== 'bundle') address.delete(name)
    else address.set(name, fields[name])
  }

  function choose(changes: Fields) {
    for (const [name, value] of Object.entries(changes)) set(name, value)
    for (const part of form.querySelectorAll<HTMLElement>('[data-pages]')) {
      part.hidden = !part.dataset.pages!.split(' ').includes(fields.bundle)
    }
    history.replaceState(null, '', `?${address}`)
  }

  choose(
    Object.fromEntries(Object.keys(usual).map((name) => [name, address.get(name) ?? usual[name]])),
  )
  form.addEventListener('submit', (event) => event.preventDefault())
  form.addEventListener('change', ({ target }) => {
    const { name, value } = target as Control
    // Start parameters are meant for one page.
    choose({ ...(name === 'bundle' && { params: '' }), [name]: value })
  })

  return { choose, read: () => toChoices(fields) }
}
