import { GIFEncoder } from 'gifenc'
import { expect, it } from 'vitest'
import { decodeGif } from './decodeGif'
import { GifWriter } from './GifWriter'
import { shrinkGif } from './shrinkGif'

const RED = 0
const SEE_THROUGH = 2

/** A red dot that goes over a noisy ground, which is drawn once: later frames hold the dot alone. */
function movingDot(frameCount: number, size = 40): Uint8Array {
  const encoder = GIFEncoder()
  const palette = [
    [255, 0, 0],
    [0, 0, 0],
    [0, 255, 0],
    ...Array.from({ length: 13 }, (_, at) => [0, 0, at * 19]),
  ]
  for (let frame = 0; frame < frameCount; frame++) {
    const index = new Uint8Array(size * size).fill(SEE_THROUGH)
    if (frame === 0)
      for (let at = 0; at < index.length; at++) index[at] = 3 + Math.floor(Math.abs(Math.sin(at * at)) * 13)
    index[frame % index.length] = RED
    const options = { palette, delay: 50, repeat: 3, transparent: frame > 0, dispose: 1 }
    encoder.writeFrame(index, size, size, { ...options, transparentIndex: SEE_THROUGH })
  }
  encoder.finish()
  return encoder.bytes()
}

function look(bytes: Uint8Array) {
  const gif = decodeGif(bytes)
  const delays: number[] = []
  let reds = 0
  for (const { pixels, delayMs } of gif.frames()) {
    delays.push(delayMs)
    reds = 0
    for (let at = 0; at < pixels.length; at += 4) if (pixels[at] === 255) reds++
  }
  return { size: [gif.width, gif.height], repeat: gif.repeat, delays, reds }
}

it('lays the frames over each other, as they are seen', () => {
  expect(look(movingDot(3))).toEqual({ size: [40, 40], repeat: 3, delays: [50, 50, 50], reds: 3 })
})

it.each([
  ['smaller', 40, { size: [10, 10], delays: Array(8).fill(50) }],
  ['with fewer frames where smaller ones are no help', 2, { size: [2, 2], delays: [200, 200] }],
])('writes a moving picture anew %s, and keeps its speed', (_, size, expected) => {
  const gif = movingDot(8, size)
  expect(look(shrinkGif(gif, 0))).toMatchObject({ repeat: 3, ...expected })
})

it('writes only what changes, also where a picture becomes see-through', () => {
  const [red, green, nothing] = [
    [255, 0, 0, 255],
    [0, 255, 0, 255],
    [0, 0, 0, 0],
  ] as const
  const frames = [
    [red, green, nothing],
    [red, nothing, green],
    [red, red, green],
  ]
  const writer = new GifWriter(3, 1, 0)
  for (const frame of frames) writer.add(new Uint8ClampedArray(frame.flat()), 100)
  const read = Array.from(decodeGif(writer.finish()).frames(), ({ pixels }) => [...pixels])
  expect(read).toEqual(frames.map((frame) => frame.flat()))
})

it('leaves a picture without movement', () => {
  const still = movingDot(1)
  expect(shrinkGif(still, 0)).toBe(still)
})
