import { decompressFrame, parseGIF } from 'gifuct-js'

export interface Gif {
  width: number
  height: number
  frameCount: number
  /** How often the GIF repeats: 0 for ever, -1 plays it once, as it does if the file says nothing. */
  repeat: number
  /**
   * Each frame as it is seen, one after the other: only one picture is in memory, which is the same array each time.
   */
  frames(): Iterable<{ pixels: Uint8ClampedArray; delayMs: number }>
}

const RESTORE_BACKGROUND = 2
const RESTORE_PREVIOUS = 3

/** Reads a moving picture. Its frames hold changes only: they are laid over each other here. */
export function decodeGif(bytes: Uint8Array): Gif {
  const gif = parseGIF(bytes.slice().buffer)
  const { width, height } = gif.lsd
  const parts = gif.frames.filter((frame) => 'image' in frame)
  return {
    width,
    height,
    frameCount: parts.length,
    repeat: repeatOf(gif),
    *frames() {
      const pixels = new Uint8ClampedArray(width * height * 4)
      for (const part of parts) {
        const { patch, dims, delay = 100, disposalType } = decompressFrame(part, gif.gct, true)
        const before = disposalType === RESTORE_PREVIOUS ? pixels.slice() : undefined
        lay(patch, dims, pixels, width, height)
        yield { pixels, delayMs: delay }
        if (before) pixels.set(before)
        if (disposalType === RESTORE_BACKGROUND) clear(dims, pixels, width, height)
      }
    },
  }
}

function repeatOf({ frames }: ReturnType<typeof parseGIF>): number {
  for (const frame of frames) {
    if (!('application' in frame) || !frame.application.id.startsWith('NETSCAPE')) continue
    const [, low = 0, high = 0] = frame.application.blocks
    return low + high * 256
  }
  return -1
}

interface Box {
  left: number
  top: number
  width: number
  height: number
}

/** The rows of a part that lie on the picture, as places in the part's own rows and in the picture's. */
function* rowsOf({ left, top, width, height }: Box, fullWidth: number, fullHeight: number) {
  const length = Math.min(width, fullWidth - left)
  for (let row = 0; row < Math.min(height, fullHeight - top); row++)
    yield { from: row * width, to: (top + row) * fullWidth + left, length }
}

function lay(patch: Uint8ClampedArray, box: Box, pixels: Uint8ClampedArray, width: number, height: number) {
  for (const { from, to, length } of rowsOf(box, width, height)) {
    for (let at = 0; at < length; at++) {
      const source = (from + at) * 4
      if (patch[source + 3]) pixels.set(patch.subarray(source, source + 4), (to + at) * 4)
    }
  }
}

function clear(box: Box, pixels: Uint8ClampedArray, width: number, height: number) {
  for (const { to, length } of rowsOf(box, width, height)) pixels.fill(0, to * 4, (to + length) * 4)
}
