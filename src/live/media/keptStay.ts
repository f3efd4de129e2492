import * as z from 'zod/mini'
import { tabNotes } from '@/platform/preferences/tabNotes'
import { account } from '@/platform/registry'

const NOTE = 'stay'
/** Loading anew takes seconds. Whoever comes back later isn't heard and seen by himself. */
const KEPT_MS = 60_000
/** Held as long as a tab is in a room. */
const LOCK = 'stay'

const Note = z.object({
  kind: z.enum(['meeting', 'call']),
  /** Whose stay it is: nobody else comes into the room on this phone. */
  person: z.string(),
  /** In ms since 1970. */
  leftAt: z.number(),
  args: z.unknown(),
  hasAudio: z.boolean(),
  hasVideo: z.boolean(),
})
export type RoomKind = z.infer<typeof Note>['kind']

/** How somebody was in a room. */
export interface FormerStay<Args = unknown> {
  /** What led into it. */
  args: Args
  /** His microphone was open. */
  hasAudio: boolean
  hasVideo: boolean
}

/**
 * Loading the application anew ends no stay in a room: the document that goes leaves a note, and the next one of the same
 * tab leads its user back in, as he was. Between the two there is a note; at any other time there is none that a second
 * tab could take over.
 */
class KeptStay {
  /** Until `signal` ends. */
  keep(kind: RoomKind, read: () => FormerStay, signal: AbortSignal) {
    const write = () => tabNotes.set(NOTE, { kind, person: account.person, leftAt: Date.now(), ...read() })
    globalThis.addEventListener?.('pagehide', write, { signal })
    const end = new Promise<void>((resolve) => signal.addEventListener('abort', () => resolve()))
    void globalThis.navigator?.locks?.request(LOCK, { mode: 'shared' }, () => end)
  }

  /** Where the signed-in person is to be led back to, if anywhere. */
  get kind(): RoomKind | undefined {
    return this.note?.kind
  }

  /** Once: whoever takes it leads him back. */
  take<Args>(kind: RoomKind): FormerStay<Args> | null {
    const { note } = this
    if (note?.kind !== kind) return null
    tabNotes.remove(NOTE)
    return note as FormerStay<Args>
  }

  /** Whether another tab is in a room, or this one: to be asked before it goes into one. */
  async isElsewhere(): Promise<boolean> {
    const locks = await globalThis.navigator?.locks?.query()
    return locks?.held?.some(({ name }) => name === LOCK) ?? false
  }

  private get note() {
    const note = tabNotes.read(NOTE, Note)
    return note && note.person === account.person && Date.now() < note.leftAt + KEPT_MS ? note : undefined
  }
}

export const keptStay = new KeptStay()
