/*
 * Runs the four writers of file sizes through one table, in which a row has a name, a function and
 * pairs of bytes and expected text.
 */
import { describe, expect, it } from 'vitest'
import { chatFileSize, favoriteFileSize, featuredFileSize, foundFileSize } from './fileSizes'

const KB = 1024
const MB = KB ** 2

// The chat form drops decimals for whole KB, so 1.5 MB rounds to "2 MB", while one byte over 1 MB
// gives "1.00 MB". In favourites the unit is picked before rounding, so a byte less than 1 MB
// reads "1024KB".
describe.each<[string, (bytes: number) => string, [bytes: number, text: string][]]>([
  [
    'in a chat',
    chatFileSize,
    [
      [0, '0 B'],
      [1023, '1023 B'],
      [KB, '1 KB'],
      [1.5 * KB, '1.50 KB'],
      [MB, '1 MB'],
      [1.5 * MB, '2 MB'],
      [MB + 1, '1.00 MB'],
      [3 * KB ** 6, '3072 PB'],
    ],
  ],
  [
    'found',
    foundFileSize,
    [
      [0, '0 B'],
      [512, '512 B'],
      [1.5 * KB, '1.5 KB'],
      [MB, '1.0 MB'],
      [KB ** 4, '1024.0 GB'],
    ],
  ],
  [
    'found in one chat',
    (bytes) => foundFileSize(bytes, '', 'MB'),
    [
      [512, '512B'],
      [1.5 * KB, '1.5KB'],
      [KB ** 4, '1048576.0MB'],
    ],
  ],
  [
    'among the favourites',
    favoriteFileSize,
    [
      [0, ''],
      [500, '500B'],
      [KB, '1KB'],
      [1.5 * KB, '1.5KB'],
      [150_000, '146KB'],
      [MB - 1, '1024KB'],
      [MB, '1MB'],
    ],
  ],
  [
    'among featured messages',
    featuredFileSize,
    [
      [0, ''],
      [512, '0.5KB'],
      [1.5 * KB, '1.5KB'],
      [MB, '1.0MB'],
    ],
  ],
])('a file %s', (_, write, sizes) => {
  it.each(sizes)('of %i bytes has %s', (bytes, text) => expect(write(bytes)).toBe(text))
})
