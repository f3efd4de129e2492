import { expect, it } from 'vitest'
import { FrameReader, writeFrame } from './frames'

it.each<[string, string[], string[]]>([
  ['several at once', ['CONNECTED\nversion:1.2\n\n\0MESSAGE\n\n1\0'], ['CONNECTED ', 'MESSAGE 1']],
  ['one in pieces', ['MESS', 'AGE\nx:y\n\n{"a"', ':1}\0'], ['MESSAGE {"a":1}']],
  ['ends of lines of another kind, also between two', ['\r\nMESSAGE\r\nx:y\r\n\r\n1\0\r\n\n'], ['MESSAGE 1']],
  ['a wrong length', ['MESSAGE\ncontent-length:2\n\n你好\0'], ['MESSAGE 你好']],
  ['one without headers', ['ERROR\0', 'MESSAGE\n1\0'], ['ERROR ', 'MESSAGE 1']],
])('reads %s', (_, pieces, frames) => {
  const reader = new FrameReader()
  const read = pieces.flatMap((piece) => reader.read(piece))
  expect(read.map(({ command, body }) => `${command} ${body}`)).toEqual(frames)
})

it('lets nothing in a header end it', () => {
  const headers = { destination: '/topic/a:b\n\nc\\n', id: '' }
  expect(new FrameReader().read(writeFrame('SEND', headers, '1\n\n2'))).toEqual([
    { command: 'SEND', headers, body: '1\n\n2' },
  ])
})
