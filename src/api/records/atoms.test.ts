import { expect, it, vi } from 'vitest'
import * as z from 'zod/mini'
import {
  amount,
  exact,
  flag,
  flagOf,
  id,
  keyed,
  listOf,
  needed,
  number,
  numeric,
  oneOf,
  onlyTrue,
  orEmpty,
  partOf,
  raw,
  text,
  textOf,
  time,
  whole,
  wholeListOf,
  wholeOf,
} from './atoms'

const order = z.object({ status: z.literal(['PAID', 'SENT']) })
const fold = oneOf(['PAID', 'SENT'], 'OTHER', 'PAID')

it.each<[string, z.ZodMiniType, [given: unknown, read: unknown][]]>([
  [
    'text',
    text,
    [
      ['茶', '茶'],
      [12, '12'],
      [true, 'true'],
      [null, ''],
      [{}, ''],
      ['a\u202egpj.exe', 'agpj.exe'],
    ],
  ],
  [
    'text or null',
    textOf(null),
    [
      ['', null],
      [7, '7'],
      [[], null],
    ],
  ],
  [
    'id',
    id,
    [
      [1024, '1024'],
      ['1800000000000000001', '1800000000000000001'],
    ],
  ],
  [
    'word',
    fold,
    [
      ['SENT', 'SENT'],
      ['sent', 'OTHER'],
      ['', 'PAID'],
      [null, 'PAID'],
      [[], 'PAID'],
    ],
  ],
  [
    'number',
    number,
    [
      [12.5, 12.5],
      ['79.9049', 79.9049],
      [' 7 ', 7],
      ['', 0],
      ['未知', 0],
      [true, 0],
      [null, 0],
    ],
  ],
  [
    'amount',
    amount,
    [
      ['12.50', 12.5],
      [0, 0],
      ['', null],
      ['abc', null],
      [{}, null],
    ],
  ],
  [
    'whole',
    whole,
    [
      [3.9, 3],
      ['-3.9', -3],
      [{}, 0],
    ],
  ],
  [
    'whole or 1',
    wholeOf(1),
    [
      [0, 0],
      [null, 1],
    ],
  ],
  [
    'flag',
    flag,
    [
      [true, true],
      [1, true],
      ['TRUE', true],
      ['1', true],
      [0, false],
      ['yes', false],
      [null, false],
    ],
  ],
  [
    'flag or yes',
    flagOf(true),
    [
      [false, false],
      ['false', false],
      [null, true],
      [{}, true],
    ],
  ],
  [
    'plain yes',
    onlyTrue,
    [
      [true, true],
      ['true', false],
      [1, false],
      [null, false],
    ],
  ],
  [
    'time',
    time,
    [
      ['2026-03-05 09:30:00', '2026-03-05 09:30:00'],
      ['soon', ''],
      [5, ''],
    ],
  ],
  [
    'object',
    keyed,
    [
      [{ a: [1] }, { a: [1] }],
      [[], {}],
      ['', {}],
    ],
  ],
  [
    'anything',
    raw,
    [
      [{ a: [1] }, { a: [1] }],
      [undefined, null],
    ],
  ],
  [
    'sum',
    exact,
    [
      ['12.50', 12.5],
      [null, 0],
    ],
  ],
  [
    'list',
    listOf(text),
    [
      [
        ['a', null, '', 5],
        ['a', '5'],
      ],
      [{}, []],
      ['', []],
      [null, []],
    ],
  ],
  [
    'whole list',
    wholeListOf(text),
    [
      [['a', null], ['a']],
      [{}, []],
      ['', []],
    ],
  ],
  [
    'part',
    partOf(orEmpty(z.object({ text }))),
    [
      [{ text: 5 }, { text: '5' }],
      [{}, null],
      [[], null],
      ['', null],
    ],
  ],
])('reads a %s', (_, schema, cases) =>
  expect(cases.map(([given]) => schema.parse(given))).toEqual(cases.map(([, read]) => read)),
)

it.each([
  [needed, null],
  [needed, ''],
  [numeric, null],
  [numeric, '免费'],
  [exact, '免费'],
  [exact, ''],
  [wholeListOf(order), [{ status: 'PAID' }, { status: 'NEW' }]],
])('refuses %#: %j', (schema, value) => expect(schema.safeParse(value).success).toBe(false))

it('reads its own JSON again as the same record', () => {
  const record = z.object({
    id,
    text,
    flag,
    whole,
    amount,
    time,
    raw,
    list: listOf(text),
    part: partOf(text),
  })
  const empty = record.parse({})
  expect(record.parse(JSON.parse(JSON.stringify(empty)))).toEqual(empty)
})

it('leaves out and logs what it cannot read, in lists and in parts that a record can do without', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  expect(listOf(order).parse([{ status: 'PAID' }, { status: 'NEW' }, 5, null])).toEqual([{ status: 'PAID' }])
  expect(partOf(order).parse({ status: 'NEW' })).toBe(null)
  expect(warn).toHaveBeenCalledTimes(3)
  warn.mockRestore()
})
