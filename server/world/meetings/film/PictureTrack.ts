import { type RtpPacket, Vp8RtpPayload } from 'werift'
import { SteadyClock } from './SteadyClock'

/** Without one in a while, nobody can jump to a place in the film. */
const KEY_FRAME_EVERY_MS = 2000

export interface Frame {
  data: Buffer
  /** The frame's place in the film, in ms. */
  at: number
  /** True for a key frame, which can be drawn without earlier frames. */
  isKey: boolean
}

/** One moving picture, made of what several phones send in turn. */
export class PictureTrack {
  readonly frames: Frame[] = []
  private source?: number
  private clock = new SteadyClock(90)
  private sequence = 0
  /**
   * The pieces of the frame that is arriving. undefined until a key frame comes, at the beginning and after a lost
   * packet.
   */
  private pieces?: Buffer[]
  private isKey = false
  private lastKeyAt = Number.NEGATIVE_INFINITY

  /** Adds a packet. Answers whether a key frame is needed. */
  add({ header, payload }: RtpPacket, at: number): boolean {
    if (header.ssrc !== this.source) {
      this.source = header.ssrc
      this.clock = new SteadyClock(90)
      this.pieces = undefined
    } else if (header.sequenceNumber !== ((this.sequence + 1) & 0xffff)) this.pieces = undefined
    this.sequence = header.sequenceNumber
    // Some only fill the line.
    if (payload.length) this.addPiece(payload)
    if (payload.length && header.marker && this.pieces?.length) {
      const earliest = (this.frames.at(-1)?.at ?? -1) + 1
      const placed = Math.max(this.clock.place(header.timestamp, at), earliest)
      this.frames.push({ data: Buffer.concat(this.pieces), at: placed, isKey: this.isKey })
      this.pieces = []
      if (this.isKey) this.lastKeyAt = at
    }
    return !this.pieces || at - this.lastKeyAt > KEY_FRAME_EVERY_MS
  }

  private addPiece(payload: Buffer) {
    try {
      const part = Vp8RtpPayload.deSerialize(payload)
      if (part.isPartitionHead && part.pid === 0) {
        this.isKey = part.isKeyframe
        if (this.isKey) this.pieces = []
      }
      this.pieces?.push(part.payload)
    } catch {
      // The packet can't be read: phones can send anything.
      this.pieces = undefined
    }
  }
}

/** The size that a key frame names. */
export const sizeOf = ({ data }: Frame) => ({
  codedWidth: data.readUInt16LE(6) & 0x3fff,
  codedHeight: data.readUInt16LE(8) & 0x3fff,
})

/** A key frame as a picture of its own: WebP holds just that. */
export function webpOf({ data }: Frame): Buffer {
  const length = data.length + (data.length % 2)
  const head = Buffer.from('RIFF\0\0\0\0WEBPVP8 \0\0\0\0', 'latin1')
  head.writeUInt32LE(length + 12, 4)
  head.writeUInt32LE(data.length, 16)
  return Buffer.concat([head, data], head.length + length)
}
