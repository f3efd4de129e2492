import type { SignalHandlers } from '@/live/signalling/signals'

/** A part of the running meeting that reacts to the server's signals. Several parts may react to the same one. */
export interface RoomPart {
  readonly handlers: SignalHandlers
}

/** Joins the handlers of all parts in one table. */
export function joined(parts: RoomPart[]): SignalHandlers {
  const actions = new Set(parts.flatMap(({ handlers }) => Object.keys(handlers) as (keyof SignalHandlers)[]))
  const hear = (action: keyof SignalHandlers) => (signal: never) => {
    for (const { handlers } of parts) handlers[action]?.(signal)
  }
  return Object.fromEntries([...actions].map((action) => [action, hear(action)]))
}
