import { afterEach, expect, it, vi } from 'vitest'
import { saveToPhone } from './saveToPhone'

afterEach(() => vi.unstubAllGlobals())

const picture = new Blob(['…'], { type: 'image/png' })

it.each([
  ['offers a picture', picture, false, '', 'offered'],
  ['claims nothing about what was chosen', picture, false, 'AbortError', 'offered'],
  ['has the user tap again when the sheet comes too late', picture, false, 'NotAllowedError', 'failed'],
  ['offers any file where no browser could save it', new Blob(['…']), true, '', 'offered'],
])('on an iPhone it %s', async (_, file, standalone, refusal, result) => {
  const share = vi.fn(async () => {
    if (refusal) throw new DOMException('', refusal)
  })
  vi.stubGlobal('navigator', { vendor: 'Apple Computer, Inc.', standalone, canShare: () => true, share })
  expect(await saveToPhone(file, 'a.png')).toBe(result)
  expect(share).toHaveBeenCalledWith({ files: [expect.objectContaining({ name: 'a.png' })] })
})
