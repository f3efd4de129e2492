import { expect, it } from 'vitest'
import { underLetters } from './underLetters'

const person = (nickname: string, remark = '') => ({ userID: '7', nickname, remark })

it('sorts people by pinyin, names without a letter last', () => {
  const names = ['小红', '1号', '阿美', '重庆老王', '曾老师', 'tom', 'Élodie', '😀', '小刚', 'さくら', '']
  const people = names.map((name) => person(name))
  const sorted = underLetters([...people, person('小明', '安安')])
  expect(sorted.map(({ nickname, tagIndex }) => tagIndex + nickname)).toEqual([
    'A阿美',
    'A小明',
    'C重庆老王',
    'EÉlodie',
    'Ttom',
    'X小刚',
    'X小红',
    'Z曾老师',
    '#😀',
    '#1号',
    '#',
    '#さくら',
  ])
})
