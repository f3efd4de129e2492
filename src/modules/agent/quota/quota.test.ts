import { expect, it } from 'vitest'
import { tokenText } from './tokenText'
import { usageOf } from './usageOf'

it.each([
  [12_345, 100_000, '12.3%', false],
  [1234, 5000, '24.7%', false],
  [90_000, 100_000, '90.0%', false],
  [90_001, 100_000, '90.0%', true],
  [150_000, 100_000, '100.0%', true],
])('shows %i of %i as %s', (used, limit, percent, isNearlyUsed) =>
  expect(usageOf(used, limit)).toMatchObject({ percent, isNearlyUsed }),
)

it('knows no share without a limit', () => expect(usageOf(5, 0)).toBeNull())

it.each([
  [999, '999'],
  [1000, '1.0K'],
  [999_999, '1000.0K'],
  [1_234_567, '1.2M'],
])('shortens %i tokens to %s', (count, text) => expect(tokenText(count)).toBe(text))
