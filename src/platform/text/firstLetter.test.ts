import { expect, it } from 'vitest'
import { firstLetter } from './firstLetter'

it.each([
  ['广东省', 'G'],
  ['重庆市', 'C'],
  ['长春市', 'C'],
  ['长子县', 'Z'],
  ['解放区', 'J'],
  ['解晓', 'X'],
  ['乐清市', 'Y'],
  ['乐山市', 'L'],
  ['尉迟恭', 'Y'],
  ['尉氏县', 'W'],
  ['种师道', 'C'],
  ['种花的人', 'Z'],
  ['折从阮', 'S'],
  ['召陵区', 'S'],
  ['召唤师', 'Z'],
  ['Élodie', 'E'],
  ['1号', '#'],
  ['', '#'],
])('finds %s under %s', (name, letter) => expect(firstLetter(name)).toBe(letter))
