import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { pause } from '@/platform/time/pause'
import { MeetingLog } from '../log/MeetingLog'

/** A level above this means that somebody speaks. The highest level is 127. */
export const SPEAKING_ABOVE = 20
const NOTABLE_CHANGE = 4
const TURN_MS = 500
/** Quieter sounds aren't worth a line in the log. */
const LOGGED_ABOVE = 8

const log = MeetingLog.from('SRS')

export interface Voice {
  readLevel(): Promise<number>
}

/**
 * Reports how loud each audible person is whenever that changes notably, and 0 for people who can't be heard any more.
 * The first few people are measured every half second, the others less often: with many in a room, a phone would be
 * busy with nothing else. Nothing is measured while the application is in the background.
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
    if (level >= LOGGED_ABOVE) log(`Audio level for ${userId} ---- ${level.toFixed(1)}`)
    tell(userId, level)
  }
  for (let turn = 0; !signal.aborted; turn++) {
    if (lifecycle.isInFront) {
      const audible = voices()
      const due = audible.filter((_, place) => (turn + place) % turnsBetween(place) === 0)
      // Measuring fails for a moment while a person's connection is being replaced.
      await Promise.allSettled(due.map(ask))
      if (signal.aborted) return
      const ids = new Set(audible.map(([userId]) => userId))
      for (const userId of told.keys()) {
        if (ids.has(userId)) continue
        told.delete(userId)
        tell(userId, 0)
      }
    }
    // The pauses differ. With equal ones, a sound that comes twice a second could always fall between two readings.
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
