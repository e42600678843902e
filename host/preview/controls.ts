import type { DeviceState } from '../protocol'
import type { Fault } from '../server/faults'

export interface Choices {
  bundle: string
  platform: DeviceState['platform']
  width: string
  night: boolean
  isOffline: boolean
  fault?: Fault
}

/** The form on the left and the address say the same: either can be used to choose what is shown. */
export function createControls(form: HTMLFormElement, bundleNames: string[]) {
  const address = new URLSearchParams(location.search)

  form.querySelector('.bundles')!.append(
    ...bundleNames.map((value) => {
      const input = document.createElement('input')
      Object.assign(input, { type: 'radio', name: 'bundle', value })
      const label = document.createElement('label')
      label.append(input, value)
      return label
    }),
  )

  for (const name of ['bundle', 'platform', 'width', 'night', 'offline', 'fault']) {
    const inputs = [...form.querySelectorAll<HTMLInputElement>(`[name=${name}]`)]
    const chosen = inputs.find(({ value }) => value === address.get(name)) ?? inputs[0]
    if (chosen) chosen.checked = true
  }

  function writeAddress() {
    new FormData(form).forEach((value, name) => address.set(name, String(value)))
    history.replaceState(null, '', `?${address}`)
  }
  form.addEventListener('change', writeAddress)

  return {
    choose(bundle: string) {
      form.querySelector<HTMLInputElement>(`[value=${bundle}]`)!.checked = true
      writeAddress()
    },
    read(): Choices {
      const chosen = Object.fromEntries(new FormData(form)) as Record<string, string>
      const { bundle, width, night, offline } = chosen
      const platform = chosen.platform as Choices['platform']
      const fault = chosen.fault === 'none' ? undefined : (chosen.fault as Fault)
      return { bundle, platform, width, fault, night: night === '1', isOffline: offline === '1' }
    },
  }
}
