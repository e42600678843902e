import type { DravoEvent } from '../core/event'

type Handler = (event: DravoEvent, ...args: unknown[]) => unknown

const GUARDS: Record<string, (event: DravoEvent) => boolean | void> = {
  stop: (event) => event.stopPropagation(),
  prevent: (event) => event.preventDefault(),
  self: (event) => event.target !== event.currentTarget,
}

/** What the template compiler makes of `@click.stop` and its like. */
export const withModifiers =
  (handler: Handler, modifiers: string[]): Handler =>
  (event, ...args) =>
    modifiers.some((modifier) => GUARDS[modifier]?.(event)) ? undefined : handler(event, ...args)
