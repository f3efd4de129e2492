import type { SignalHandlers } from '@/live/signalling/signals'

/** One side of the running meeting: what it does when the server tells something. Several may hear the same. */
export interface RoomPart {
  readonly handlers: SignalHandlers
}

/** One table of all that they do. */
export function joined(parts: RoomPart[]): SignalHandlers {
  const actions = new Set(parts.flatMap(({ handlers }) => Object.keys(handlers) as (keyof SignalHandlers)[]))
  const hear = (action: keyof SignalHandlers) => (signal: never) => {
    for (const { handlers } of parts) handlers[action]?.(signal)
  }
  return Object.fromEntries([...actions].map((action) => [action, hear(action)]))
}
