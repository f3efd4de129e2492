import { observableRef } from 'mobx'
import { uuid } from '../device/uuid'
import { openTabChannel } from '../openTabChannel'
import { Occupation } from '../state/Occupation'

/**
 * Who uses this phone's microphone. One call or one meeting has the line, from the first tap or ring until its last
 * track is closed. What the user records meanwhile isn't meant for it.
 */
export class PhoneLine {
  @observableRef private accessor owner: AbortSignal | null = null
  private readonly recordings = new Occupation()
  private readonly tabs = openTabChannel('recording')

  constructor() {
    // A tab says that it records by the name of a lock, which it can't keep, even if it crashes.
    this.tabs.onmessage = ({ data: lock }) => {
      const life = new AbortController()
      this.recordings.occupy(life.signal)
      void navigator.locks.request(lock, () => life.abort())
    }
  }

  /** Whether a call rings or runs, or a meeting is being entered or runs. */
  get busy(): boolean {
    return this.owner !== null
  }

  /** Whether the user records a voice or a film, in this tab or in another one. */
  get isRecording(): boolean {
    return this.recordings.busy
  }

  /** Whether a sound would neither be recorded nor disturb a call. */
  get isFree(): boolean {
    return !this.busy && !this.isRecording
  }

  /** Gives the line to a call or meeting until `signal` aborts. False if another one has it. */
  take(signal: AbortSignal): boolean {
    if (this.busy || signal.aborted) return false
    this.owner = signal
    signal.addEventListener('abort', () => {
      this.owner = null
    })
    return true
  }

  /** The user records something until `signal` aborts. */
  record(signal: AbortSignal) {
    this.recordings.occupy(signal)
    const lock = uuid()
    const end = new Promise<void>((resolve) => signal.addEventListener('abort', () => resolve()))
    const tell = () => {
      this.tabs.postMessage(lock)
      return end
    }
    // Browsers that refuse all site data refuse locks too.
    globalThis.navigator?.locks?.request(lock, tell).catch(() => {})
  }
}

export const phoneLine = new PhoneLine()
