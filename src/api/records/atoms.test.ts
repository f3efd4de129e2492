import { expect, it, vi } from 'vitest'
import * as z from 'zod/mini'
import {
  amount,
  flag,
  id,
  listOf,
  needed,
  number,
  orNull,
  partOf,
  raw,
  text,
  textOf,
  time,
  whole,
} from './atoms'

it.each([
  [amount, '12.50', 12.5],
  [amount, ' 7 ', 7],
  [amount, 12, 12],
  [amount, 'abc', null],
  [amount, '', null],
  [amount, true, null],
  [id, 1024, '1024'],
  [id, '1800000000000000001', '1800000000000000001'],
  [textOf('null'), null, 'null'],
  [orNull(text), 12, '12'],
  [number, '79.9049', 79.9049],
  [whole, 3.9, 3],
  [time, '2026-03-05 09:30:00', '2026-03-05 09:30:00'],
  [time, 'soon', ''],
  [raw, { a: [1] }, { a: [1] }],
])('reads %#: %j as %j', (schema, value, expected) => expect(schema.parse(value)).toEqual(expected))

it.each([
  [needed, null],
  [flag, 1],
  [number, '未知'],
  [number, ''],
  [whole, {}],
  [listOf(text), 'a'],
])('refuses %#: %j', (schema, value) => expect(schema.safeParse(value).success).toBe(false))

it('fills in what is missing, and reads its own JSON again as the same record', () => {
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
  const empty = record.parse({ text: null })
  expect(empty).toEqual({
    id: '',
    text: '',
    flag: false,
    whole: 0,
    amount: null,
    time: '',
    raw: null,
    list: [],
    part: null,
  })
  expect(record.parse(JSON.parse(JSON.stringify(empty)))).toEqual(empty)
})

it('leaves out and logs what it cannot read, in lists and in parts that a record can do without', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const order = z.object({ status: z.literal(['PAID', 'SENT']) })
  expect(listOf(order).parse([{ status: 'PAID' }, { status: 'NEW' }, null])).toEqual([{ status: 'PAID' }])
  expect(partOf(order).parse({ status: 'NEW' })).toBe(null)
  expect(warn).toHaveBeenCalledTimes(3)
  warn.mockRestore()
})
