import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { feedback, toast } from './feedback'
import { whileLoading } from './whileLoading'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.runAllTimers()
  feedback.dismiss()
  vi.useRealTimers()
})

it('shows a toast for 2 s, each for its own full time', () => {
  toast('一')
  vi.advanceTimersByTime(1500)
  toast('二')
  vi.advanceTimersByTime(1999)
  expect(feedback.shown).toEqual({ kind: 'toast', text: '二' })
  vi.advanceTimersByTime(1)
  expect(feedback.shown).toBeNull()
})

it('keeps the loading indicator until the last piece of work has ended', () => {
  const endFirst = feedback.showLoading()
  const endSecond = feedback.showLoading('处理中...')
  endSecond()
  endSecond()
  expect(feedback.shown?.kind).toBe('loading')
  endFirst()
  expect(feedback.shown).toBeNull()
})

it('covers the screen while something is under way, and no longer when that has failed', async () => {
  const failure = whileLoading(() => Promise.reject(new Error('offline')), { text: '保存中...' })
  expect(feedback.shown).toEqual({ kind: 'loading', text: '保存中...' })
  await expect(failure).rejects.toThrow('offline')
  expect(feedback.shown).toBeNull()
  expect(await whileLoading(async () => 'done')).toBe('done')
})

it('lets a toast replace the loading indicator for good, and keep its time when the work ends', () => {
  const end = feedback.showLoading()
  expect(feedback.shown?.text).toBe('加载中')
  toast('网络错误')
  end()
  feedback.dismiss()
  expect(feedback.shown?.text).toBe('网络错误')
  vi.advanceTimersByTime(2000)
  expect(feedback.shown).toBeNull()
})

it('tells of work in the background only while there is nothing else to say', () => {
  feedback.showBackground(0.2, '同步中(20%)')
  const endLoading = feedback.showLoading()
  feedback.showBackground(0.5, '同步中(50%)')
  feedback.endBackground()
  expect(feedback.shown?.kind).toBe('loading')
  endLoading()
  feedback.showBackground(0.8, '同步中(80%)')
  expect(feedback.shown).toEqual({ kind: 'background', text: '同步中(80%)', progress: 0.8 })
  feedback.endBackground()
  expect(feedback.shown).toBeNull()
})
