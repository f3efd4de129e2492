/*
 * Checks which pictures may be sent and what the user is told otherwise, with a stubbed `Image`
 * that reports the size of each row.
 */
import '@tests/application'
import { afterEach, expect, it, vi } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import { mayBeSent } from './mayBeSent'

afterEach(() => vi.unstubAllGlobals())

// 16,320 × 12,240 makes 199,756,800 pixels, just within the limit of 200,000,000; 16,000 × 16,000
// makes 256,000,000.
it.each([
  ['image/jpeg', 16_320, 12_240, undefined],
  ['image/png', 16_000, 16_000, '图片尺寸过大，无法发送'],
  ['image/png', 0, 0, '仅支持png、jpg、jpeg、gif、bmp及webp格式。'],
])('takes %s of %i × %i, or says why not', async (type, naturalWidth, naturalHeight, refusal) => {
  vi.stubGlobal(
    'Image',
    class {
      naturalWidth = naturalWidth
      naturalHeight = naturalHeight
      onload = () => {}
      set src(_: string) {
        queueMicrotask(() => this.onload())
      }
    },
  )
  feedback.dismiss()
  expect(await mayBeSent(new File(['picture'], 'a', { type }))).toBe(!refusal)
  expect(feedback.shown?.text).toBe(refusal)
})
