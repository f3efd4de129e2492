import { expect, it } from 'vitest'
import { Dictionary } from '@/api/records/Dictionary'
import { filterSections } from './filterSections'

it.each([
  [
    'headings with what is below them',
    [
      { id: 1, name: '题材', value: 'theme' },
      { id: 2, parentId: 1, name: '都市', value: 7 },
      { id: 3, name: null, value: null },
      { id: 4, parentId: 1, name: null, value: '古装' },
      { id: 5, parentId: 1, name: '不限', value: null },
    ],
    [
      {
        key: 'theme',
        label: '题材',
        options: [
          { label: '都市', value: '7' },
          { label: '古装', value: '古装' },
          { label: '不限', value: null },
        ],
      },
      { key: '3', label: '3', options: [] },
    ],
  ],
  [
    'the values of entries that all are below something',
    [
      { id: 1, parentId: 9, name: '甲', value: 'a' },
      { id: 2, parentId: 9, name: '乙', value: 'b' },
      { id: 3, parentId: 9, name: '丙', value: 'a' },
      { id: 4, parentId: 9, name: '丁' },
    ],
    [
      {
        key: 'a',
        label: 'a',
        options: [
          { label: '甲', value: 'a' },
          { label: '丙', value: 'a' },
        ],
      },
      { key: 'b', label: 'b', options: [{ label: '乙', value: 'b' }] },
    ],
  ],
  ['nothing without entries', [], []],
])('makes sections of %s', (_, entries, sections) => {
  expect(filterSections(entries.map((entry) => Dictionary.parse(entry)))).toEqual(sections)
})
