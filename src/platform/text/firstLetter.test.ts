import { expect, it } from 'vitest'
import { firstLetter } from './firstLetter'

it.each([
  ['广东省', 'G'],
  ['重庆市', 'C'],
  ['长春市', 'C'],
  ['长子县', 'Z'],
  ['解放区', 'J'],
  ['解晓', 'X'],
  ['Élodie', 'E'],
  ['1号', '#'],
  ['', '#'],
])('finds %s under %s', (name, letter) => expect(firstLetter(name)).toBe(letter))
