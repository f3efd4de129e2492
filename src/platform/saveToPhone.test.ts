import { afterEach, expect, it, vi } from 'vitest'
import { saveToPhone } from './saveToPhone'

afterEach(() => vi.unstubAllGlobals())

const picture = new Blob(['…'], { type: 'image/png' })
const safari = { vendor: 'Apple Computer, Inc.', canShare: () => true }

it.each([
  ['offers a picture', picture, false, '', 'offered'],
  ['claims nothing about what was chosen', picture, false, 'AbortError', 'offered'],
  ['has the user tap again when the sheet comes too late', picture, false, 'NotAllowedError', 'failed'],
  ['offers any file where no browser could save it', new Blob(['…']), true, '', 'offered'],
])('on an iPhone it %s', async (_, file, standalone, refusal, result) => {
  const share = vi.fn(async () => {
    if (refusal) throw new DOMException('', refusal)
  })
  vi.stubGlobal('navigator', { ...safari, maxTouchPoints: 5, standalone, share })
  expect(await saveToPhone(file, 'a.png')).toBe(result)
  expect(share).toHaveBeenCalledWith({ files: [expect.objectContaining({ name: 'a.png' })] })
})

it('downloads a picture on a Mac', async () => {
  const link = { download: '', click: vi.fn() }
  vi.stubGlobal('navigator', { ...safari, maxTouchPoints: 0 })
  vi.stubGlobal('document', { createElement: () => link })
  expect(await saveToPhone(picture, 'a.png')).toBe('saved')
  expect(link.click).toHaveBeenCalled()
  expect(link.download).toBe('a.png')
})
