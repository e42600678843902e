import { canBeOpened, toStartParams } from '../server/services/placements/opening'
import { FAMILIES } from '../server/services/placements/samples'
import { toFields } from './choices'

/** Lists the sample placements by family. Choosing one chooses the start parameters that open it. */
export function listSamples(list: HTMLSelectElement) {
  for (const [label, samples] of Object.entries(FAMILIES)) {
    const options = samples.filter(canBeOpened).map((sample) => {
      const { params } = toFields({ startParams: toStartParams(sample) })
      return new Option(sample.name, params)
    })
    if (!options.length) continue
    list
      .appendChild(Object.assign(document.createElement('optgroup'), { label }))
      .append(...options)
  }
}
