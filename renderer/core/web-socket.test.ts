/*
 * Runs two sockets against a simulated host and checks that calls and events find the right one by
 * its id. The ids come with the answers to connect, so the order of the steps matters: connect,
 * wait, open, then exchange messages.
 */
import { beforeEach, expect, it } from 'vitest'
import { host } from '@/host/test/ios'
import '@/renderer'

beforeEach(host.reset)

const tell = (id: number, type: string, data?: unknown) =>
  host.appEvent('dravoWebsocketEvents', { id, type, data })

const socketCalls = () => host.calls.map(([name, args]) => [name.replace('websocket.', ''), args])

it('keeps two connections of the host apart', async () => {
  let connections = 0
  // Numbers the connections in order: quotes becomes 1 and news 2.
  host.answer('websocket.connect', () => ({ code: 0, id: ++connections }))
  host.answer('websocket.send', undefined)
  host.answer('websocket.close', undefined)
  const [quotes, news] = [new WebSocket('wss://quotes', ['a', 'b']), new WebSocket('wss://news')]
  expect(socketCalls()).toEqual([
    ['connect', { url: 'wss://quotes', headers: { 'Sec-WebSocket-Protocol': 'a,b' } }],
    ['connect', { url: 'wss://news', headers: {} }],
  ])

  const heard: unknown[] = []
  quotes.onmessage = (data) => heard.push(data)
  news.onmessage = (data) => heard.push(data)
  news.onclose = () => heard.push('closed')
  // Must not throw, although the host has given no id yet.
  quotes.send('too early')
  await new Promise((resolve) => setTimeout(resolve)) // The host answers.
  for (const id of [1, 2]) await tell(id, 'onOpen')
  // An event without content must not disturb the sockets.
  await host.appEvent('dravoWebsocketEvents', null)
  await tell(1, 'onMessage', 'up')
  await tell(2, 'onClose')
  await tell(2, 'onMessage', 'late')
  await tell(1, 'onMessage', 'down')
  expect(heard).toEqual(['up', 'closed', 'down'])

  // Forgets the earlier calls, so that the last check sees just what follows.
  host.calls.length = 0
  expect(() => quotes.send(1 as never)).toThrow('Unsupported websocket data type: number')
  quotes.send('thanks')
  quotes.close(1000, 'done')
  // Neither a second close nor a send after closing may reach the host.
  quotes.close()
  news.send('too late')
  expect(socketCalls()).toEqual([
    ['send', { id: 1, data: 'thanks' }],
    ['close', { id: 1, code: 1000, reason: 'done' }],
  ])
})
