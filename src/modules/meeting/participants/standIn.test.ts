/*
 * Checks the initials, including spaces in front, an emoji kept whole and an empty name, and that
 * colours are repeatable.
 */
import { expect, it } from 'vitest'
import { colorOf, initialsOf } from './standIn'

it.each([
  ['John Smith', 'JS'],
  ['alice bob carol', 'AB'],
  ['小明', '小'],
  [' alice', 'A'],
  ['👩 x', '👩X'],
  ['', '?'],
])('shortens "%s" to %s', (name, initials) => expect(initialsOf(name)).toBe(initials))

// With one colour on offer, every hash leads to index 0.
it('gives a name one colour of those at hand', () => {
  expect(colorOf('小明')).toBe(colorOf('小明'))
  expect(colorOf('小明', ['#000'])).toBe('#000')
})
