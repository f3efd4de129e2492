import { vi } from 'vitest'

export class Track extends EventTarget {
  readyState = 'live'
  enabled = true
  muted = false
  stop = () => Object.assign(this, { readyState: 'ended' })
  getSettings = () => ({})

  /** The phone has a call of its own, or has ended it. */
  mute(muted: boolean) {
    this.muted = muted
    this.dispatchEvent(new Event(muted ? 'mute' : 'unmute'))
  }
}

export class Stream {
  private readonly tracks = [new Track()]
  getTracks = () => this.tracks
  getVideoTracks = this.getTracks
  addTrack() {}
  removeTrack() {}
}

/** Gives the phone a microphone and a camera, which always work unless `getUserMedia` says otherwise. */
export function fakeDevices(
  getUserMedia: (wanted: MediaStreamConstraints) => Promise<unknown> = async () => new Stream(),
) {
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia }, onLine: true })
  vi.stubGlobal('MediaStream', Stream)
}
