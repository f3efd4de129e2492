import OpusScript from 'opusscript'
import type { RtpPacket } from 'werift'
import type { Frame } from './PictureTrack'
import { LATE_MS, SteadyClock } from './SteadyClock'

const RATE = 48_000
const FRAME_MS = 20
const FRAME_SAMPLES = (RATE / 1000) * FRAME_MS
/** A frame of Opus in which nothing is heard. Players would take what follows a gap for earlier than it was. */
const SILENCE = Buffer.from([0xf8, 0xff, 0xfe])

interface Voice {
  decoder: OpusScript
  clock: SteadyClock
}

/** All voices of a meeting, mixed into one. */
export class VoiceTrack {
  /** In Opus, without a gap. */
  readonly frames: Frame[] = []
  private readonly voices = new Map<number, Voice>()
  /** Sums of samples, by the number of their frame. */
  private readonly sums = new Map<number, Int32Array>()
  private encoder?: OpusScript

  add({ header, payload }: RtpPacket, at: number) {
    if (!payload.length) return
    const { decoder, clock } = this.voiceOf(header.ssrc)
    const sound = decoded(payload, decoder)
    const start = Math.round(clock.place(header.timestamp, at) / FRAME_MS)
    for (let sample = 0; sample < sound.length / 2; sample++) {
      const frame = start + Math.floor(sample / FRAME_SAMPLES)
      if (frame < this.frames.length) continue
      let sum = this.sums.get(frame)
      if (!sum) this.sums.set(frame, (sum = new Int32Array(FRAME_SAMPLES)))
      sum[sample % FRAME_SAMPLES]! += sound.readInt16LE(sample * 2)
    }
    this.write(at - LATE_MS)
  }

  /** Writes what is still open and lets go of the codecs; more may follow. */
  finish() {
    this.write(Number.POSITIVE_INFINITY)
    for (const { decoder } of this.voices.values()) decoder.delete()
    this.voices.clear()
    this.encoder?.delete()
    this.encoder = undefined
  }

  private write(until: number) {
    const ready = [...this.sums.keys()].filter((frame) => frame * FRAME_MS < until).sort((a, b) => a - b)
    for (const frame of ready) {
      const samples = Int16Array.from(this.sums.get(frame)!, (sum) => Math.max(-32768, Math.min(32767, sum)))
      this.sums.delete(frame)
      this.encoder ??= new OpusScript(RATE, 1, OpusScript.Application.VOIP)
      while (this.frames.length < frame) this.push(SILENCE)
      this.push(Buffer.from(this.encoder.encode(Buffer.from(samples.buffer), FRAME_SAMPLES)))
    }
  }

  private push(data: Buffer) {
    this.frames.push({ data, at: this.frames.length * FRAME_MS, isKey: true })
  }

  private voiceOf(source: number): Voice {
    let voice = this.voices.get(source)
    if (!voice) {
      voice = { decoder: new OpusScript(RATE, 1), clock: new SteadyClock(RATE / 1000) }
      this.voices.set(source, voice)
    }
    return voice
  }
}

/** The decoded sound; empty if the packet can't be read, since phones can send anything. */
function decoded(payload: Buffer, decoder: OpusScript): Buffer {
  try {
    return decoder.decode(payload)
  } catch {
    return Buffer.alloc(0)
  }
}
