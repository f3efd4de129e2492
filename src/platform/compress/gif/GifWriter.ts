import { applyPalette, GIFEncoder, quantize } from 'gifenc'

/** What happens to a frame before the next one is drawn: it stays, or it is removed. */
const STAYS = 1
const GOES = 2

interface Frame {
  pixels: Uint8ClampedArray
  delayMs: number
}

/** Writes frames, whole pictures of one size, into a GIF that holds no more than what changes from one to the next. */
export class GifWriter {
  private readonly encoder = GIFEncoder()
  /** The picture over which the waiting frame will be drawn. */
  private ground: Uint32Array
  /** The latest frame. It isn't written yet: only the next frame shows whether this one can stay below it. */
  private waiting?: Frame

  constructor(
    private readonly width: number,
    private readonly height: number,
    /** How often the GIF repeats: 0 for ever, -1 plays it once. */
    private readonly repeat: number,
  ) {
    this.ground = new Uint32Array(width * height)
  }

  add(pixels: Uint8ClampedArray, delayMs: number) {
    if (this.waiting) this.write(this.waiting, pixels)
    this.waiting = { pixels, delayMs }
  }

  /** Shows the latest frame for longer, in place of frames that are left out. */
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
      // A painted pixel can't become transparent again: then the frame has to be removed before the next one.
      if (!isSeeThrough && next?.[at * 4 + 3] === 0) dispose = GOES
    }
    const { width, height, repeat } = this
    const options = { palette, delay: delayMs, repeat, transparent: true, transparentIndex, dispose }
    this.encoder.writeFrame(index, width, height, options)
    this.ground = dispose === STAYS ? colours : new Uint32Array(colours.length)
  }
}
