import { expect, it } from 'vitest'
import { badgeColor } from './badgeColor'

it.each([
  ['#1E90FF', '#1e90ffff'],
  ['0xFF1E90FF', '#1e90ffff'],
  ['#801E90FF', '#1e90ff80'],
  ['4280193279', '#1e90ffff'],
  ['abc', '#00000000'],
])('reads the colour %s', (text, color) => expect(badgeColor(text)).toBe(color))
