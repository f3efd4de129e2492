import { expect, it } from 'vitest'
import { firstCharacter } from './firstCharacter'

it.each([
  ['小明', '小'],
  [' tom', 't'],
  ['👨‍👩‍👧一家', '👨‍👩‍👧'],
  ['🇨🇳', '🇨🇳'],
  ['   ', ''],
])('of %s', (text, first) => expect(firstCharacter(text)).toBe(first))
