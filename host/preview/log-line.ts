import { readResponse, spellOut, summarize, type Outcome, type Trace } from './log-text'

export type LogLine = ReturnType<typeof createLine>

function make<Tag extends keyof HTMLElementTagNameMap>(tag: Tag, text = '', className = '') {
  return Object.assign(document.createElement(tag), { textContent: text, className })
}

/** One thing that the page did. A click on it shows all of it. */
export function createLine(trace: Trace, seconds: number) {
  let outcome: Outcome | undefined
  const [name, about = ''] = summarize(trace)
  const [level] = /^(warn|error)(?=: )/.exec(trace.text) ?? []
  const element = make('li', '', [trace.kind, level].filter(Boolean).join(' '))
  const details = element.appendChild(make('details'))
  const summary = details.appendChild(make('summary'))
  const status = make('small')
  // The end of a path or of a name with dots tells more than the beginning.
  const more = make('span', '', trace.kind !== 'call' && !/\s/.test(about) ? 'path' : '')
  more.append(make('bdi', about))
  summary.append(make('time', seconds.toFixed(2)), make('b', name), more, status)
  if (trace.gist) summary.append(make('p', trace.gist))

  /** Written only for those who look, since there may be thousands of lines. */
  function fill() {
    const parts = details.open ? spellOut(trace, outcome) : []
    details.replaceChildren(summary, ...parts.map((part) => make('pre', part)))
  }
  details.ontoggle = fill

  return {
    element,
    kind: trace.kind,
    isError: level === 'error',
    includes: (wanted: string) =>
      [trace.text, ...spellOut(trace, outcome)].some((part) => part.toLowerCase().includes(wanted)),
    finish(result: Outcome) {
      outcome = result
      const response = readResponse(trace, result)
      status.textContent = result.hasFailed ? 'failed' : `${response?.status ?? ''}`
      element.classList.toggle('failed', result.hasFailed || Number(response?.status) >= 400)
      if (details.open) fill()
    },
  }
}
