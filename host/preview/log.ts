/*
 * Keeps a list of what a page does, filtered by kind and by a search text. A trace becomes a line
 * at once but waits in `waiting` until a timer calls `draw`, which filters, appends and trims the
 * batch and then counts again. A line whose trace has an id also stays in `unanswered` until
 * `finish` hands it the outcome with the same id.
 */
import { createLine, type LogLine } from './log-line'
import type { Outcome, Trace } from './log-text'

const KINDS: Record<Trace['kind'], string> = {
  call: 'Host',
  request: 'Requests',
  report: 'Reports',
  console: 'Console',
}
/** Lines that are kept of each kind, so that none pushes out the others. */
const MOST = 2000
/** Lines that come within so many ms are drawn together. */
const PAUSE = 100

/** The list of what the page does, with its filter. */
export function createLog(filter: HTMLElement, list: HTMLElement) {
  const search = filter.querySelector('input')!
  const tabs = Object.entries({ all: 'All', ...KINDS }).map(([kind, title]) => {
    const label = document.createElement('label')
    const radio = document.createElement('input')
    Object.assign(radio, { type: 'radio', name: 'kind', value: kind, checked: kind === 'all' })
    const count = document.createElement('small')
    label.append(radio, title, count)
    return { kind, label, radio, count }
  })
  filter.querySelector('.kinds')!.append(...tabs.map(({ label }) => label))

  let lines: LogLine[] = []
  let waiting: LogLine[] = []
  let unanswered = new Map<number, LogLine>()
  let start = performance.now()

  const ofKind = (kind: string) => lines.filter((line) => kind === 'all' || kind === line.kind)

  function show(some: LogLine[]) {
    const { kind } = tabs.find(({ radio }) => radio.checked)!
    const wanted = search.value.toLowerCase()
    for (const line of some) {
      line.element.hidden = (kind !== 'all' && kind !== line.kind) || !line.includes(wanted)
    }
  }

  function count() {
    for (const { kind, label, count } of tabs) {
      const all = ofKind(kind)
      count.textContent = all.length ? `${all.length}` : ''
      label.classList.toggle('error', kind === 'console' && all.some(({ isError }) => isError))
    }
  }

  function draw() {
    // Measured before the new lines make the list taller, so it follows new lines only for someone
    // within 4 pixels of its end.
    const isAtEnd = list.scrollTop + list.clientHeight > list.scrollHeight - 4
    show(waiting)
    list.append(...waiting.map(({ element }) => element))
    lines.push(...waiting)
    waiting = []
    // With 2003 lines of one kind, the slice gives its oldest three; with 2000 or fewer it is
    // empty.
    const old = new Set(Object.keys(KINDS).flatMap((kind) => ofKind(kind).slice(0, -MOST)))
    old.forEach(({ element }) => element.remove())
    lines = lines.filter((line) => !old.has(line))
    count()
    if (isAtEnd) list.scrollTop = list.scrollHeight
  }

  function clear() {
    list.replaceChildren()
    lines = []
    waiting = []
    unanswered = new Map()
    count()
  }

  filter.addEventListener('input', () => show(lines))
  filter.querySelector('button')!.onclick = clear

  return {
    add(trace: Trace) {
      // Its calls are listed as the reports that they make.
      if (trace.text.startsWith('Wardel.')) return
      const line = createLine(trace, (performance.now() - start) / 1000)
      if (trace.id) unanswered.set(trace.id, line)
      // Only the first waiting line sets the timer; later ones join its batch.
      if (!waiting.length) setTimeout(draw, PAUSE)
      waiting.push(line)
    },
    finish(outcome: Outcome) {
      // The line may not be drawn yet. After a `clear` no line is found and the outcome is
      // dropped.
      unanswered.get(outcome.id)?.finish(outcome)
      unanswered.delete(outcome.id)
    },
    restart() {
      clear()
      // Seconds count from here; the filter's button clears the list but leaves this clock
      // running.
      start = performance.now()
    },
  }
}
