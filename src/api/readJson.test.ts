import { expect, it } from 'vitest'
import { readJson } from './readJson'
import { writeJson } from './writeJson'

it.each([
  [
    '{"id": 1790000000000000123, "parent": -90071992547409931}',
    { id: '1790000000000000123', parent: '-90071992547409931' },
  ],
  ['[9007199254740991, 12.5, 0.1234567890123456, 1e21]', [9007199254740991, 12.5, 0.1234567890123456, 1e21]],
  [
    '{"text": "1790000000000000123 \\" 1790000000000000123"}',
    { text: '1790000000000000123 " 1790000000000000123' },
  ],
  ['{"id": 7}', { id: 7 }],
])('reads %s', (text, value) => expect(readJson(text)).toEqual(value))

it('writes a long id as a number with all its digits', () =>
  expect(writeJson({ id: 1790000000000000123n, text: '1' })).toBe('{"id":1790000000000000123,"text":"1"}'))

it('refuses what is no JSON', () => expect(() => readJson('<html>')).toThrow())
