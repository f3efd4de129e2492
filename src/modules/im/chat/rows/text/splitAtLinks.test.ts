/*
 * Checks `splitAtLinks` first with its default, web addresses only, then with mail and phone
 * numbers as well, and last the text around the links.
 */
import { expect, it } from 'vitest'
import { splitAtLinks } from './splitAtLinks'

// The brackets expect "" and not an empty list: their run has an empty link, which `??` keeps,
// while a plain run has `undefined` and drops out.
it.each<[text: string, ...links: string[]]>([
  [
    '看 https://example.com/a?b=1，还有 http://10.0.0.1:80/c',
    'https://example.com/a?b=1',
    'http://10.0.0.1:80/c',
  ],
  ['去www.example.com看看，很便宜', 'http://www.example.com'],
  ['https://t.cn/A6z，短的', 'https://t.cn/A6z'],
  ['https://example.com?from=wx&who=a@b.cn', 'https://example.com?from=wx&who=a@b.cn'],
  [
    '在 https://uri.amap.com/marker?position=120.13,30.25&name=x。',
    'https://uri.amap.com/marker?position=120.13,30.25&name=x',
  ],
  ['（见HTTPS://example.com/a/）(http://example.com/b)!', 'HTTPS://example.com/a/', 'http://example.com/b'],
  ['Awww.好的 www. https://'],
  ['[]', ''],
])('finds the links of %s', (text, ...links) =>
  expect(splitAtLinks(text).flatMap(({ link }) => link ?? [])).toEqual(links),
)

it.each<[text: string, ...links: string[]]>([
  ['13800000001', 'tel:13800000001'],
  ['+8613800000001', 'tel:+8613800000001'],
  ['请打 13800000001'],
  ['010-12345678 找我', 'tel:010-12345678'],
  ['写信给hong@example.com吧，或看www.example.com', 'mailto:hong@example.com', 'http://www.example.com'],
  ['https://example.com?who=a@b.cn', 'https://example.com?who=a@b.cn'],
])('finds mail addresses and phone numbers in %s where they are wanted', (text, ...links) => {
  // Naming the kinds replaces the default, so 'web' has to be listed again for web addresses to be
  // found.
  const found = splitAtLinks(text, ['web', 'mail', 'phone']).flatMap(({ link }) => link ?? [])
  expect(found).toEqual(links)
})

it('keeps the text around the links and lets links break anywhere', () => {
  expect(splitAtLinks('<b>好</b>&amp;www.a.cn!').map(({ text }) => text)).toEqual([
    ' 好  ',
    'w\u200bw\u200bw\u200b.\u200ba\u200b.\u200bc\u200bn',
    '!',
  ])
})

// `<b&&c>` is no tag, since a name must be followed by a space, `/` or `>`, and `&T;` is none of
// the listed entities. The whole text therefore stays a single run without a link.
it.each(['1<2 但是 3>2', 'if(a<b&&c>d) x;', 'AT&T; IBM', 'I <3 you > me'])(
  'keeps %s as it was written',
  (text) => expect(splitAtLinks(text)).toEqual([{ text }]),
)
