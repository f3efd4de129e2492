import { afterEach, expect, it, vi } from 'vitest'
import { preferences } from '@/platform/preferences/preferences'
import { en } from './en'
import { fill } from './fill'
import { imTexts } from './imTexts'
import { language } from './language'
import { zh } from './zh'

afterEach(() => {
  vi.unstubAllGlobals()
  preferences.clear()
  return language.follow()
})

it.each([
  [undefined, 'zh-CN', '取消'],
  [undefined, 'zh-TW', '取消'],
  [undefined, 'en-GB', 'Cancel'],
  [undefined, 'fr-FR', 'Cancel'],
  [1, 'en-US', '取消'],
  [2, 'zh-CN', 'Cancel'],
  [3, 'zh-CN', '取消'],
])('with choice %s on a phone in %s, cancel reads %s', async (choice, phone, text) => {
  vi.stubGlobal('navigator', { language: phone })
  preferences.set('language', choice ?? 0)
  await language.follow()
  expect(imTexts.cancel).toBe(text)
})

it('keeps the last choice when English arrives after a return to Chinese', async () => {
  preferences.set('language', 2)
  const english = language.follow()
  preferences.set('language', 1)
  await Promise.all([english, language.follow()])
  expect(imTexts.cancel).toBe('取消')
})

it('asks for the same number of values in both languages', () => {
  const places = (text: string) => text.split('%s').length - 1
  const uneven = Object.entries(zh).filter(
    ([key, text]) => places(text) !== places(en[key as keyof typeof en]),
  )
  expect(uneven).toEqual([])
})

it.each([
  ['%s 被 %s 移出群聊', ['小红、小刚', '小明'], '小红、小刚 被 小明 移出群聊'],
  ['%s 修改了群名称为 %s', ['小明'], '小明 修改了群名称为 '],
  ['%s人', [12], '12人'],
  ['%s说%s', ['$&%s', '好'], '$&%s说好'],
])('fills %s', (text, values, filled) => expect(fill(text, ...values)).toBe(filled))
