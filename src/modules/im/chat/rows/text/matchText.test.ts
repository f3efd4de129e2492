/*
 * Pins down what `matchText` takes for a link, what it puts in front of it and which text it
 * leaves alone.
 */
import { expect, it } from 'vitest'
import { type MatchPattern, matchText, type PatternType } from './matchText'

/**
 * The expressions are tried in this order, so at the same position an earlier type wins.
 */
const all: MatchPattern[] = (['email', 'mobile', 'tel', 'url'] as const).map((type) => ({ type }))
const topic: MatchPattern = { type: 'custom', expression: '#[^#]+#' }

const links = (text: string, patterns = all) =>
  matchText(text, patterns).flatMap(({ link, pattern }) => (link ? [[pattern!.type, link]] : []))

it.each<[text: string, ...links: [PatternType, string][]]>([
  ['13800000001', ['mobile', 'tel:13800000001']],
  ['请打 13800000001'],
  ['010-12345678 找我', ['tel', 'tel:010-12345678']],
  ['写信给 hong@example.com 吧', ['email', 'mailto:hong@example.com']],
  [
    '看 https://example.com/a?b=1，还有 http://10.0.0.1:80/c',
    ['url', 'https://example.com/a?b=1'],
    ['url', 'http://10.0.0.1:80/c'],
  ],
  ['[]', ['email', 'mailto:[]']],
  ['去www.example.com看看，很便宜', ['url', 'http://www.example.com']],
  ['https://t.cn/A6z，短的', ['url', 'https://t.cn/A6z']],
  ['https://example.com?from=wx&who=a@b.cn', ['url', 'https://example.com?from=wx&who=a@b.cn']],
  [
    '在 https://uri.amap.com/marker?position=120.13,30.25&name=x。',
    ['url', 'https://uri.amap.com/marker?position=120.13,30.25&name=x'],
  ],
  [
    '（见HTTPS://example.com/a/）(http://example.com/b)!',
    ['url', 'HTTPS://example.com/a/'],
    ['url', 'http://example.com/b'],
  ],
  ['Awww.好的 www. https://'],
])('finds the links of %s', (text, ...expected) => expect(links(text)).toEqual(expected))

it('takes patterns of the caller', () => {
  // A `custom` match gets nothing put before it, so the link is the match itself.
  expect(links('来聊 #爬山# 吧', [topic])).toEqual([['custom', '#爬山#']])
})

it('keeps the text around the links and lets links break anywhere', () => {
  // Both tags and the entity become one space each, hence two spaces after the word.
  expect(matchText('<b>好</b>&amp;a@b.cn!', all).map(({ text }) => text)).toEqual([
    ' 好  ',
    'a\u200b@\u200bb\u200b.\u200bc\u200bn',
    '!',
  ])
})

it.each(['1<2 但是 3>2', 'if(a<b&&c>d) x;', 'AT&T; IBM', 'I <3 you > me'])(
  'keeps %s as it was written',
  (text) => expect(matchText(text, all)).toEqual([{ text }]),
)
