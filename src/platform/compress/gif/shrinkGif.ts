import { applyPalette, GIFEncoder, quantize } from 'gifenc'
import { decodeGif, type Gif } from './decodeGif'

const SCALES = [0.85, 0.7, 0.55, 0.4, 0.25]
/** Of so many frames one stays. */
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
  const encoder = GIFEncoder()
  let kept: Uint8ClampedArray | undefined
  let delay = 0
  const write = () => {
    if (kept) writeFrame(encoder, kept, width, height, delay, gif.repeat)
    delay = 0
  }
  let at = 0
  for (const { pixels, delayMs } of gif.frames()) {
    if (at++ % step === 0) {
      write()
      kept = resize(pixels, gif.width, gif.height, width, height)
    }
    // A frame lasts as long as those that it stands for.
    delay += delayMs
  }
  write()
  encoder.finish()
  return encoder.bytes()
}

function writeFrame(
  encoder: ReturnType<typeof GIFEncoder>,
  pixels: Uint8ClampedArray,
  width: number,
  height: number,
  delay: number,
  repeat: number,
) {
  const palette = quantize(pixels, 255)
  const index = applyPalette(pixels, palette)
  const transparentIndex = palette.length
  let transparent = false
  for (let at = 0; at < index.length; at++) {
    if (pixels[at * 4 + 3]) continue
    index[at] = transparentIndex
    transparent = true
  }
  if (transparent) palette.push([0, 0, 0])
  encoder.writeFrame(index, width, height, { palette, delay, repeat, transparent, transparentIndex })
}

/** Takes the nearest pixel for each: drawn stickers keep their clean edges. */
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
