import { expect, it } from 'vitest'
import { readJson } from './readJson'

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

it('refuses what is no JSON', () => expect(() => readJson('<html>')).toThrow())
