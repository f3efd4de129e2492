import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Helper } from './Helper'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.runAllTimers()
  Helper.dismiss()
  vi.useRealTimers()
})

it('shows a toast for 2 s, each for its own full time', () => {
  Helper.toast('一')
  vi.advanceTimersByTime(1500)
  Helper.toast('二')
  vi.advanceTimersByTime(1999)
  expect(Helper.shown).toEqual({ kind: 'toast', text: '二' })
  vi.advanceTimersByTime(1)
  expect(Helper.shown).toBeNull()
})

it('keeps the loading indicator until the last piece of work has ended', () => {
  const endFirst = Helper.showLoading()
  const endSecond = Helper.showLoading('处理中...')
  endSecond()
  endSecond()
  expect(Helper.shown?.kind).toBe('loading')
  endFirst()
  expect(Helper.shown).toBeNull()
})

it('lets a toast replace the loading indicator for good, and keep its time when the work ends', () => {
  const end = Helper.showLoading()
  expect(Helper.shown?.text).toBe('加载中')
  Helper.toast('网络错误')
  end()
  Helper.dismiss()
  expect(Helper.shown?.text).toBe('网络错误')
  vi.advanceTimersByTime(2000)
  expect(Helper.shown).toBeNull()
})

it('tells of work in the background only while there is nothing else to say', () => {
  Helper.showBackground(0.2, '同步中(20%)')
  const endLoading = Helper.showLoading()
  Helper.showBackground(0.5, '同步中(50%)')
  Helper.endBackground()
  expect(Helper.shown?.kind).toBe('loading')
  endLoading()
  Helper.showBackground(0.8, '同步中(80%)')
  expect(Helper.shown).toEqual({ kind: 'background', text: '同步中(80%)', progress: 0.8 })
  Helper.endBackground()
  expect(Helper.shown).toBeNull()
})
