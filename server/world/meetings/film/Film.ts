import { setImmediate } from 'node:timers/promises'
import {
  BufferTarget,
  EncodedAudioPacketSource,
  EncodedPacket,
  EncodedVideoPacketSource,
  Output,
  WebMOutputFormat,
} from 'mediabunny'
import { type Frame, PictureTrack, sizeOf, webpOf } from './PictureTrack'
import { VoiceTrack } from './VoiceTrack'

/** The camera's first picture takes a moment. Until then the film shows that first picture as a still. */
const OPENING_MS = 2000
/** So many pieces of a film are written before others have their turn. */
const AT_ONCE = 100

/** The sound's own description: version 1, one channel, 48,000 Hz. Firefox plays none without it. */
const OPUS_HEAD = Buffer.from('4f707573486561640101000080bb0000000000', 'hex')

/** What is said and seen in a meeting, and the file that is made of it. */
export class Film {
  readonly picture = new PictureTrack()
  readonly voices = new VoiceTrack()

  /** Writes a file with everything that was recorded until now; undefined if there is nothing. */
  async write() {
    this.voices.finish()
    const sounds = [...this.voices.frames]
    const [opening, ...pictures] = this.picture.frames
    if (opening) pictures.unshift({ ...opening, at: opening.at < OPENING_MS ? 0 : opening.at })
    const lastsMs = Math.max(pictures.at(-1)?.at ?? 0, sounds.at(-1)?.at ?? 0)
    if (!lastsMs) return

    const target = new BufferTarget()
    const output = new Output({ format: new WebMOutputFormat(), target })
    const video = new EncodedVideoPacketSource('vp8')
    const audio = new EncodedAudioPacketSource('opus')
    if (opening) output.addVideoTrack(video)
    if (sounds.length) output.addAudioTrack(audio)
    await output.start()
    const videoConfig = { decoderConfig: { codec: 'vp8', ...(opening && sizeOf(opening)) } }
    const audioConfig = {
      decoderConfig: { codec: 'opus', sampleRate: 48_000, numberOfChannels: 1, description: OPUS_HEAD },
    }
    // At the same time, since the file has them in turn.
    await Promise.all([
      opening && fill(pictures, (packet) => video.add(packet, videoConfig)).then(() => video.close()),
      sounds.length && fill(sounds, (packet) => audio.add(packet, audioConfig)).then(() => audio.close()),
    ])
    await output.finalize()
    return { file: Buffer.from(target.buffer!), cover: coverOf(pictures), seconds: lastsMs / 1000 }
  }
}

async function fill(frames: readonly Frame[], add: (packet: EncodedPacket) => Promise<void>) {
  for (const [index, { data, at, isKey }] of frames.entries()) {
    const duration = (frames[index + 1]?.at ?? at) - at
    await add(new EncodedPacket(data, isKey ? 'key' : 'delta', at / 1000, duration / 1000))
    // Writing an hour of film takes many seconds: others get their turn in between, so that calls go on.
    if (index % AT_ONCE === 0) await setImmediate()
  }
}

/** The film's cover: the picture with the most detail. */
function coverOf(frames: readonly Frame[]): Buffer | undefined {
  const [cover] = frames
    .filter(({ isKey }) => isKey)
    .sort((one, other) => other.data.length - one.data.length)
  return cover && webpOf(cover)
}
