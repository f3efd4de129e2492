import { expect, it, vi } from 'vitest'
import { settings } from '@/settings'
import { resourceUrls } from './resourceUrls'

const { adjustThumbnailAbsoluteString, buildAbsoluteUrl } = resourceUrls

it.each([
  ['/object/a.png?x=1#top', 'https://im.example.com/object/a.png?x=1#top'],
  ['object/a.png', 'https://im.example.com/object/a.png'],
  ['http://old.example.com:10002/object/a.png', 'https://im.example.com/object/a.png'],
  ['', ''],
  ['http://[', ''],
])('finds %s on the messaging server', (url, absolute) => {
  vi.spyOn(settings, 'imApiUrl', 'get').mockReturnValue('https://im.example.com/api/')
  expect(buildAbsoluteUrl(url)).toBe(absolute)
})

it.each(['https://im.example.com/fen/object/a.png', '/object/a.png', 'object/a.png'])(
  'finds %s on a messaging server that has a path of its own',
  (url) => {
    vi.spyOn(settings, 'imApiUrl', 'get').mockReturnValue('https://im.example.com/fen/api')
    expect(buildAbsoluteUrl(url)).toBe('https://im.example.com/fen/object/a.png')
  },
)

it('asks for small pictures, but whole moving ones', () => {
  vi.spyOn(settings, 'imApiUrl', 'get').mockReturnValue('https://im.example.com')
  expect(adjustThumbnailAbsoluteString('a.png?x=1')).toBe(
    'https://im.example.com/a.png?height=960&width=960&type=image',
  )
  expect(adjustThumbnailAbsoluteString('a.GIF?x=1')).toBe('https://im.example.com/a.GIF')
})
