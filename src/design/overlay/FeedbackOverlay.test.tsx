import { renderToStaticMarkup } from 'react-dom/server'
import { expect, it } from 'vitest'
import { nav } from '@/platform/navigation'
import { FeedbackOverlay } from './FeedbackOverlay'
import { feedback } from './feedback'
import { showRing } from './showRing'
import '@tests/application'

const isHeldUp = () => /data-visible|aria-label="加载中"/.test(renderToStaticMarkup(<FeedbackOverlay />))

it.each([
  ['a ring', showRing],
  ['words', () => feedback.showLoading()],
])('holds up the page that waits under %s, not a call that is taken meanwhile', (_, begin) => {
  void nav.to('/common/about_us')
  const end = begin()
  expect(isHeldUp()).toBe(true)
  void nav.to('/common/theme')
  expect(isHeldUp()).toBe(false)
  const endOther = begin()
  expect(isHeldUp()).toBe(true)
  endOther()
  expect(isHeldUp()).toBe(false)
  nav.back()
  expect(isHeldUp()).toBe(true)
  end()
  expect(isHeldUp()).toBe(false)
})
