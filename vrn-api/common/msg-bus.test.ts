/*
 * Both tests use the one bus of the module, so handlers stay from the first to the second, and
 * different event names keep them apart.
 */
import { expect, it } from 'vitest'
import { msgBus } from './msg-bus'

it('reaches the page that a message is for, and echoes it', () => {
  const heard: unknown[] = []
  msgBus.on('view.showToast', (toast) => void heard.push(['a', toast]), '/pages/a')
  msgBus.on('view.showToast', (toast) => void heard.push(['b', toast]), '/pages/b')
  msgBus.on('inf.report.click', (_, target, name) => void heard.push([target, name]), '/pages/b')
  // The second argument picks handlers by id; the echo goes to the same id with the event's name
  // in third place.
  msgBus.emit('view.showToast', { content: 'Done' }, '/pages/b')
  expect(heard).toEqual([
    ['b', { content: 'Done' }],
    ['/pages/b', 'view.showToast'],
  ])
})

it('lets a handler answer, send another message and stop the rest', () => {
  const heard: string[] = []
  msgBus.on('first', () => ({ msgBack: 1, sendMsg: 'second' }))
  msgBus.on('second', () => void heard.push('second'))
  const id = msgBus.on('first', () => {
    heard.push('first')
    return { msgBack: 2, msgGoon: false }
  })
  msgBus.on('first', () => 3)
  // The handler that answers 2 also stops the loop, so 3 is not reached.
  expect(msgBus.emit('first')).toBe(2)
  expect(heard).toEqual(['second', 'first'])

  msgBus.off('first', id)
  expect(msgBus.msg().first).toHaveLength(2)
  expect(msgBus.emit('first')).toBe(3)
  msgBus.off('first')
  expect(msgBus.emit('first')).toBeNull()

  msgBus.on('*', (name) => void heard.push(`any: ${name}`))
  msgBus.offReg('^sec').emit('second')
  // Skips the three entries from before; '*' still hears an event whose own handlers are gone.
  expect(heard.slice(3)).toEqual(['any: second'])
})
