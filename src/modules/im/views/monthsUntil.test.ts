/*
 * Checks which months are listed without a first day, with an earlier one, and with one after the
 * present month, which still gives the present month.
 */
import { expect, it } from 'vitest'
import { monthsUntil } from './monthsUntil'

/**
 * Months count from 0, so this is 28 February.
 */
const now = new Date(2026, 1, 28).getTime()

it.each([
  [undefined, '2025/8 2025/9 2025/10 2025/11 2025/12 2026/1 2026/2'],
  ['2025-12-31', '2025/12 2026/1 2026/2'],
  ['2026-02-01', '2026/2'],
  ['2026-03-01', '2026/2'],
])('begins with the month of %s', (firstDay, months) => {
  const labels = monthsUntil(now, firstDay).map((month) => `${month.getFullYear()}/${month.getMonth() + 1}`)
  expect(labels.join(' ')).toBe(months)
})
