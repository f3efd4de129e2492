import { expect, it } from 'vitest'
import { launcher } from './launcher'

it.each([
  ['tel:13800000001', true],
  ['https://example.com/a', true],
  ['weixin://dl/business', true],
  ['javascript:alert(1)', false],
  [' java\nscript:alert(1)', false],
  ['DATA:text/html,x', false],
  ['blob:https://example.com/1', false],
  ['file:///etc/passwd', false],
  ['content://media/1', false],
  ['/relative', false],
])('tells whether %s may be handed to the system', (address, expected) => {
  expect(launcher.canOpen(address)).toBe(expected)
})
