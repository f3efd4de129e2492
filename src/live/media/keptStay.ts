import * as z from 'zod/mini'
import { uuid } from '@/platform/device/uuid'
import { tabNotes } from '@/platform/preferences/tabNotes'
import { account } from '@/platform/registry'
import type { DeviceSetting } from './LocalMedia'

const NOTE = 'stay'
/** How long a stay can be resumed. A reload takes seconds; who comes back later doesn't expect to be seen. */
const KEPT_MS = 60_000
/** The browser lock that a tab holds while it is in a room. */
const LOCK = 'stay'

const Note = z.object({
  kind: z.enum(['meeting', 'call']),
  /** The user whose stay it was. Nobody else who signs in on this phone gets into the room. */
  person: z.string(),
  /** When the page was left, in ms since 1970. */
  leftAt: z.number(),
  args: z.unknown(),
  stayId: z._default(z.string(), uuid),
  hasAudio: z.boolean(),
  hasVideo: z.boolean(),
  cameraSide: z._default(z.enum(['front', 'back']), 'front'),
  isHushed: z.optional(z.boolean()),
})
export type RoomKind = z.infer<typeof Note>['kind']

/** How a user took part in a room before a reload. */
export interface FormerStay<Args = unknown> extends DeviceSetting {
  /** The arguments of the page that belongs to the room. */
  args: Args
  /** The stay's name. The server has to know that it is the same one. */
  stayId: string
  /** Whether a muting of everybody has closed the microphone. It opens again with the end of that muting. */
  isHushed?: boolean
}

/**
 * A stay in a room goes on after a reload: the closing page leaves a note, and the next page of the same tab leads the
 * user back, with microphone and camera as they were. The note exists only between the two pages, so that a second tab
 * can't take over the stay.
 */
class KeptStay {
  /** Leaves the note if the page closes before `signal` aborts. */
  keep(kind: RoomKind, read: () => FormerStay, signal: AbortSignal) {
    const write = () => tabNotes.set(NOTE, { kind, person: account.person, leftAt: Date.now(), ...read() })
    globalThis.addEventListener?.('pagehide', write, { signal })
    const end = new Promise<void>((resolve) => signal.addEventListener('abort', () => resolve()))
    // Browsers that refuse all site data refuse locks too.
    globalThis.navigator?.locks?.request(LOCK, { mode: 'shared' }, () => end).catch(() => {})
  }

  /** The kind of room to which the signed-in user has to be led back; undefined if there is none. */
  get kind(): RoomKind | undefined {
    return this.note?.kind
  }

  /** Removes the note and returns it. The caller has to lead the user back. */
  take<Args>(kind: RoomKind): FormerStay<Args> | null {
    const { note } = this
    if (note?.kind !== kind) return null
    tabNotes.remove(NOTE)
    return note as FormerStay<Args>
  }

  /** Whether any tab is in a room, this one included. Ask this before the present tab enters a room. */
  async isElsewhere(): Promise<boolean> {
    const locks = await globalThis.navigator?.locks?.query().catch(() => null)
    return locks?.held?.some(({ name }) => name === LOCK) ?? false
  }

  private get note() {
    const note = tabNotes.read(NOTE, Note)
    return note && note.person === account.person && Date.now() < note.leftAt + KEPT_MS ? note : undefined
  }
}

export const keptStay = new KeptStay()
