import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { pause } from '@/platform/time/pause'

/** Above it somebody speaks; the loudest is 127. */
export const SPEAKING_ABOVE = 20
const NOTABLE_CHANGE = 4
const TURN_MS = 500

export interface Voice {
  readLevel(): Promise<number>
}

/**
 * Tells how loud each of those who can be heard is, as soon as that changes notably, and 0 for whoever can't be heard
 * any more. They are asked in turns of half a second, the later ones in every second turn or fewer: with many in a room
 * a phone would else be busy with nothing but that. It rests while nobody looks.
 */
export async function pollLevels(
  voices: () => [userId: string, voice: Voice][],
  tell: (userId: string, level: number) => void,
  signal: AbortSignal,
) {
  const told = new Map<string, number>()
  const ask = async ([userId, voice]: [string, Voice]) => {
    const level = await voice.readLevel()
    if (signal.aborted || !isNews(level, told.get(userId))) return
    told.set(userId, level)
    tell(userId, level)
  }
  for (let turn = 0; !signal.aborted; turn++) {
    if (lifecycle.isInFront) {
      const audible = voices()
      const due = audible.filter((_, place) => (turn + place) % turnsBetween(place) === 0)
      // Who is being connected anew has no level for a moment.
      await Promise.allSettled(due.map(ask))
      if (signal.aborted) return
      const ids = new Set(audible.map(([userId]) => userId))
      for (const userId of told.keys()) {
        if (ids.has(userId)) continue
        told.delete(userId)
        tell(userId, 0)
      }
    }
    // Never quite even: a sound that comes twice a second would fall between the turns for ever.
    await pause(TURN_MS * (0.8 + 0.4 * Math.random()), signal)
  }
}

function turnsBetween(place: number): number {
  if (place < 4) return 1
  if (place < 9) return 2
  return place < 16 ? 4 : 6
}

function isNews(level: number, last: number | undefined): boolean {
  if (last === undefined || Math.abs(level - last) >= NOTABLE_CHANGE) return true
  return level > SPEAKING_ABOVE !== last > SPEAKING_ABOVE
}
