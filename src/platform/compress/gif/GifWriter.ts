import { applyPalette, GIFEncoder, quantize } from 'gifenc'

/** What becomes of a frame when the next one comes. */
const STAYS = 1
const GOES = 2

interface Frame {
  pixels: Uint8ClampedArray
  delayMs: number
}

/** Writes frames, whole pictures of one size, into a GIF that holds no more than what changes from one to the next. */
export class GifWriter {
  private readonly encoder = GIFEncoder()
  /** What is seen already when the waiting frame comes. */
  private ground: Uint32Array
  /** Only the next frame tells whether it can stay. */
  private waiting?: Frame

  constructor(
    private readonly width: number,
    private readonly height: number,
    /** 0 for ever, -1 once. */
    private readonly repeat: number,
  ) {
    this.ground = new Uint32Array(width * height)
  }

  add(pixels: Uint8ClampedArray, delayMs: number) {
    if (this.waiting) this.write(this.waiting, pixels)
    this.waiting = { pixels, delayMs }
  }

  /** The latest frame lasts longer: it stands for others too. */
  prolong(ms: number) {
    if (this.waiting) this.waiting.delayMs += ms
  }

  finish(): Uint8Array {
    if (this.waiting) this.write(this.waiting)
    this.encoder.finish()
    return this.encoder.bytes()
  }

  private write({ pixels, delayMs }: Frame, next?: Uint8ClampedArray) {
    const colours = new Uint32Array(pixels.buffer)
    const palette = quantize(pixels, 255)
    const index = applyPalette(pixels, palette)
    const transparentIndex = palette.length
    palette.push([0, 0, 0])
    let dispose = STAYS
    for (let at = 0; at < index.length; at++) {
      const isSeeThrough = pixels[at * 4 + 3] === 0
      if (isSeeThrough || colours[at] === this.ground[at]) index[at] = transparentIndex
      // Nothing can be painted see-through again.
      if (!isSeeThrough && next?.[at * 4 + 3] === 0) dispose = GOES
    }
    const { width, height, repeat } = this
    const options = { palette, delay: delayMs, repeat, transparent: true, transparentIndex, dispose }
    this.encoder.writeFrame(index, width, height, options)
    this.ground = dispose === STAYS ? colours : new Uint32Array(colours.length)
  }
}
