import { beforeEach, expect, it } from 'vitest'
import { preferences } from '@/platform/preferences/preferences'
import { Theme } from './Theme'

beforeEach(() => preferences.clear())

it.each([
  [undefined, 'system', '跟随系统'],
  ['light', 'light', '浅色主题'],
  ['dark', 'dark', '深色主题'],
  ['sepia', 'system', '跟随系统'],
])('starts from the stored mode %s as %s, called %s', (stored, mode, name) => {
  if (stored) preferences.set('theme_mode', stored)
  const theme = new Theme()
  expect([theme.mode, theme.modeName]).toEqual([mode, name])
})

it('keeps a toggled mode', () => {
  new Theme().toggle()
  expect(new Theme().mode).toBe('dark')
})
