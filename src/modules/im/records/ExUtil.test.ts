import { expect, it } from 'vitest'
import { ExUtil } from './ExUtil'

it.each([
  ['{"isFolded": true}', true],
  ['{"isFolded": "TRUE"}', true],
  ['{"isFolded": "yes"}', false],
  ['{"isFolded": 1}', true],
  ['{"isFolded": 0}', false],
  ['{"isFolded": {}}', null],
  ['{}', null],
  ['[true]', null],
  ['no JSON', null],
  ['', null],
  [null, null],
])('reads the flag of %s as %s', (ex, flag) => expect(ExUtil.getFlag(ex, 'isFolded')).toBe(flag))

it.each([
  ['{"b":1,"isFolded":false,"a":{"c":[]}}', '{"b":1,"isFolded":true,"a":{"c":[]}}'],
  ['[1]', '{"isFolded":true}'],
  ['', '{"isFolded":true}'],
])('writes into %s without touching the rest', (ex, merged) =>
  expect(ExUtil.merge(ex, { isFolded: true })).toBe(merged),
)
