import { observable } from 'mobx'
import { preferences } from '../preferences/preferences'

const LEAD = 'server_time_lead'

/** Some servers name only the second. */
const PRECISION_MS = 1000

/**
 * The servers' time, by which messages, orders and meetings are dated. The phone's own clock may be wrong: it only says
 * how much time has passed since a server has told the time.
 */
class ServerTime {
  /** How far the servers are ahead of this phone. */
  @observable private accessor lead = preferences.get<number>(LEAD) ?? 0

  get now(): number {
    return Date.now() + this.lead
  }

  /** A server has just said that it is `now`, in answer to what this phone has asked at `askedAt` by its own clock. */
  learn(now: number, askedAt = Date.now()) {
    const lead = now - Date.now()
    // The answer may have been on its way for long. What is known already stays where it fits.
    if (this.lead < lead || this.lead > now + PRECISION_MS - askedAt) {
      this.lead = lead
      preferences.set(LEAD, lead)
    }
  }
}

export const serverTime = new ServerTime()
