import { decodeGif, type Gif } from './decodeGif'
import { GifWriter } from './GifWriter'

const SCALES = [0.85, 0.7, 0.55, 0.4, 0.25]
/** The steps in which frames are left out: one of 2, then one of 3, then one of 4 stays. */
const STEPS = [2, 3, 4]

/**
 * Writes a moving picture anew until it has no more than `target` bytes: smaller first, then with fewer frames. Its
 * speed stays. Where none is small enough the smallest counts; what holds no movement stays as it is.
 */
export function shrinkGif(bytes: Uint8Array, target: number): Uint8Array {
  const gif = decodeGif(bytes)
  if (gif.frameCount < 2) return bytes
  let best = bytes
  for (const candidate of candidates(gif)) {
    if (candidate.length < best.length) best = candidate
    if (best.length <= target) break
  }
  return best
}

function* candidates(gif: Gif) {
  for (const scale of SCALES) yield encode(gif, { scale })
  for (const step of STEPS) if (gif.frameCount >= 2 * step) yield encode(gif, { step })
}

function encode(gif: Gif, { scale = 1, step = 1 }): Uint8Array {
  const width = Math.max(1, Math.round(gif.width * scale))
  const height = Math.max(1, Math.round(gif.height * scale))
  const writer = new GifWriter(width, height, gif.repeat)
  let at = 0
  for (const { pixels, delayMs } of gif.frames()) {
    if (at++ % step === 0) writer.add(resize(pixels, gif.width, gif.height, width, height), delayMs)
    else writer.prolong(delayMs)
  }
  return writer.finish()
}

/**
 * Makes a picture smaller by taking the nearest pixel, without mixing colours: drawn stickers keep their clean edges.
 */
function resize(
  pixels: Uint8ClampedArray,
  fromWidth: number,
  fromHeight: number,
  width: number,
  height: number,
) {
  if (width === fromWidth && height === fromHeight) return pixels.slice()
  const source = new Uint32Array(pixels.buffer)
  const result = new Uint32Array(width * height)
  const columns = Uint32Array.from({ length: width }, (_, x) => Math.floor((x * fromWidth) / width))
  for (let y = 0; y < height; y++) {
    const row = Math.floor((y * fromHeight) / height) * fromWidth
    for (let x = 0; x < width; x++) result[y * width + x] = source[row + columns[x]!]!
  }
  return new Uint8ClampedArray(result.buffer)
}
