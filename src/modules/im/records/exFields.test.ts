import { expect, it } from 'vitest'
import { exFields } from './exFields'

it.each([
  ['{"isFolded": true}', true],
  ['{"isFolded": "TRUE"}', true],
  ['{"isFolded": "yes"}', false],
  ['{"isFolded": 1}', true],
  ['{"isFolded": 0}', false],
  ['{"isFolded": {}}', false],
  ['{}', false],
  ['[true]', false],
  ['no JSON', false],
  ['null', false],
  ['', false],
])('reads the flag of %s as %s', (ex, flag) => expect(exFields.isSet(ex, 'isFolded')).toBe(flag))

it.each([
  ['{"b":1,"isFolded":false,"a":{"c":[]}}', '{"b":1,"isFolded":true,"a":{"c":[]}}'],
  [
    '{"id":1234567890123456789,"x":"\\"12345678901234567890","f":1.50}',
    '{"id":1234567890123456789,"x":"\\"12345678901234567890","f":1.50,"isFolded":true}',
  ],
  ['{"a":01}', '{"isFolded":true}'],
  ['[1]', '{"isFolded":true}'],
  ['', '{"isFolded":true}'],
])('writes into %s without touching the rest', (ex, merged) =>
  expect(exFields.merge(ex, { isFolded: true })).toBe(merged),
)
