import { expect, it } from 'vitest'
import { writeWav } from './writeWav'

it('writes its rate, one channel and 16 bits', async () => {
  const file = await writeWav([new Float32Array([0, 0.5]), new Float32Array([-1])], 16_000)
  const bytes = new DataView(await file.arrayBuffer())
  const text = (at: number) => String.fromCharCode(...new Uint8Array(bytes.buffer, at, 4))
  expect([text(0), text(8), text(36)]).toEqual(['RIFF', 'WAVE', 'data'])
  expect([bytes.getUint16(22, true), bytes.getUint32(24, true), bytes.getUint16(34, true)]).toEqual([
    1, 16_000, 16,
  ])
  expect([44, 46, 48].map((at) => Math.round(bytes.getInt16(at, true) / 327.68))).toEqual([0, 50, -100])
  expect(bytes.byteLength).toBe(50)
})
