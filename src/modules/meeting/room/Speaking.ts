import { MeetingLog } from '@/live/log/MeetingLog'
import { SPEAKING_ABOVE } from '@/live/media/pollLevels'
import type { Participant } from './Participant'

const QUIET_AFTER_MS = 500

const log = MeetingLog.from('MeetingRoom')

/** Finds out from the sound levels who is speaking. Short pauses between words don't count. */
export class Speaking {
  private readonly timers = new Map<Participant, ReturnType<typeof setTimeout>>()

  constructor(signal: AbortSignal) {
    signal.addEventListener('abort', () => {
      for (const timer of this.timers.values()) clearTimeout(timer)
    })
  }

  /** `level` goes from 0 to 127. */
  hear(user: Participant, level: number) {
    if (level > SPEAKING_ABOVE) {
      clearTimeout(this.timers.get(user))
      this.timers.delete(user)
      if (!user.isLoud)
        log(`[SRS] Speaking started: ${user.userId}, level=${Math.round(level)}, canSpeak=${user.hasAudio}`)
      user.isLoud = true
    } else if (user.isLoud && !this.timers.has(user)) {
      const end = () => {
        this.timers.delete(user)
        user.isLoud = false
        log(`[SRS] Speaking stopped: ${user.userId}`)
      }
      this.timers.set(user, setTimeout(end, QUIET_AFTER_MS))
    }
  }
}
