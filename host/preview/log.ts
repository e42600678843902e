import type { ToView } from '../protocol'

type Trace = Extract<ToView, { type: 'trace' }>
type Kind = Trace['kind']

const KINDS: Record<Kind | 'all', string> = {
  all: 'All',
  call: 'Host',
  request: 'Requests',
  report: 'Reports',
  console: 'Console',
}
const MOST = 2000

/** The list of what the page does, with its filter. */
export function createLog(filter: HTMLElement, lines: HTMLElement) {
  const kinds = filter.querySelector('.kinds')!
  const search = filter.querySelector('input')!
  const counts = new Map<string, HTMLElement>()
  let start = performance.now()

  for (const [kind, title] of Object.entries(KINDS)) {
    const label = document.createElement('label')
    const radio = Object.assign(document.createElement('input'), { type: 'radio', name: 'kind' })
    radio.value = kind
    radio.checked = kind === 'all'
    const count = document.createElement('small')
    label.append(radio, title, count)
    kinds.append(label)
    counts.set(kind, count)
  }

  function show(line: HTMLElement) {
    const kind = kinds.querySelector<HTMLInputElement>(':checked')!.value
    const wanted = search.value.toLowerCase()
    const isWanted = (kind === 'all' || kind === line.dataset.kind) && matches(line, wanted)
    line.hidden = !isWanted
  }
  const matches = (line: HTMLElement, wanted: string) =>
    line.textContent!.toLowerCase().includes(wanted)

  const each = (change: (line: HTMLElement) => void) =>
    [...lines.children].forEach((line) => change(line as HTMLElement))

  function clear() {
    lines.replaceChildren()
    counts.forEach((count) => (count.textContent = ''))
  }

  function add({ kind, text, detail }: Omit<Trace, 'type'>) {
    const isAtEnd = lines.scrollTop + lines.clientHeight > lines.scrollHeight - 4
    const line = document.createElement('li')
    line.dataset.kind = kind
    const [, level, message] = /^(log|info|debug|warn|error): (.*)$/s.exec(text) ?? []
    if (level) line.dataset.level = level
    const time = ((performance.now() - start) / 1000).toFixed(2)
    line.append(drawLine(time, message ?? text, detail))
    show(line)
    lines.append(line)
    if (lines.children.length > MOST) lines.firstElementChild!.remove()
    for (const name of ['all', kind]) {
      const count = counts.get(name)!
      count.textContent = `${Number(count.textContent) + 1}`
    }
    if (isAtEnd) lines.scrollTop = lines.scrollHeight
  }

  filter.addEventListener('input', () => each(show))
  filter.querySelector('button')!.onclick = clear

  return {
    add,
    restart() {
      clear()
      start = performance.now()
    },
  }
}

function drawLine(time: string, text: string, detail: unknown) {
  const line = document.createElement('details')
  const summary = line.appendChild(document.createElement('summary'))
  const at = summary.appendChild(document.createElement('time'))
  at.textContent = time
  summary.append(Object.assign(document.createElement('span'), { textContent: text }))
  const written = write(detail)
  if (written) line.append(Object.assign(document.createElement('pre'), { textContent: written }))
  return line
}

/** Records and lists with indentation; nothing where there is nothing to see. */
function write(detail: unknown): string {
  if (typeof detail === 'string') {
    try {
      return detail && JSON.stringify(JSON.parse(detail), null, 2)
    } catch {
      return detail
    }
  }
  const value = Array.isArray(detail) && detail.length < 2 ? detail[0] : detail
  return value === undefined ? '' : JSON.stringify(value, null, 2)
}
