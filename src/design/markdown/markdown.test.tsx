import { renderToStaticMarkup } from 'react-dom/server'
import { expect, it } from 'vitest'
import { GrowingBlocks } from './GrowingBlocks'
import { GrowingMarkdown } from './GrowingMarkdown'

const Picture = ({ src, alt }: { src: string; alt: string }) => <img src={src} alt={alt} />
const html = (text: string, isGrowing = false) =>
  renderToStaticMarkup(
    <GrowingMarkdown isGrowing={isGrowing} picture={Picture}>
      {text}
    </GrowingMarkdown>,
  ).replace(/^.*?<div[^>]*>|<\/div>$/g, '')

it.each([
  ['一行\n二行', '<p>一行<br/>二行</p>'],
  ['# 题\n\n3. 三', '<h1>题</h1><ol start="3"><li><p>三</p></li></ol>'],
  ['他说**“你好”**然后`a<b`', '<p>他说<strong>“你好”</strong>然后<code>a&lt;b</code></p>'],
  ['<img src=x onerror=alert(1)>', '<p>&lt;img src=x onerror=alert(1)&gt;</p>'],
  [
    '![海](/sea.jpg) [见](javascript:alert(1)) [此](/x)',
    '<p><img src="/sea.jpg" alt="海"/> [见](javascript:alert(1)) 此</p>',
  ],
  [
    '看[**天气**][1]，多云[2]，见[注]\n\n[1]: https://a.b/c\n[2]: /d',
    '<p>看<strong>天气</strong>，多云[2]，见[注]</p>',
  ],
  [
    '多云[^1]，有风[^2]\n\n[^1]: 据气象台\n\n[^2]: https://a.b',
    '<p>多云[^1]，有风[^2]</p><p>[^1]: 据气象台</p>',
  ],
  [
    '| a<br>b |\n| - |\n| 1<br/>2 |',
    '<table><thead><tr><th>a<br/>b</th></tr></thead><tbody><tr><td>1<br/>2</td></tr></tbody></table>',
  ],
  [
    '| a |\n| -: |\n| 1 |',
    '<table><thead><tr><th style="text-align:right">a</th></tr></thead><tbody><tr><td style="text-align:right">1</td></tr></tbody></table>',
  ],
])('shows %j', (text, expected) => expect(html(text)).toBe(expected))

it.each([
  ['这很**重', '<p>这很<strong>重</strong></p>'],
  ['这很**重要*', '<p>这很<strong>重要</strong></p>'],
  ['这很**', '<p>这很</p>'],
  ['用`npm ru', '<p>用<code>npm ru</code></p>'],
  ['看![海](/se', '<p>看</p>'],
  ['看[这里](ht', '<p>看这里</p>'],
  ['正文\n-', '<p>正文</p>'],
  ['正文\n\n| 甲 | 乙 |\n| --', '<p>正文</p>'],
  [
    '| 甲 |\n| --- |\n| 一',
    '<table><thead><tr><th>甲</th></tr></thead><tbody><tr><td>一</td></tr></tbody></table>',
  ],
  ['```js\nconst a = **', '<pre data-own-gesture="true"><code>const a = </code></pre>'],
  ['积3*4', '<p>积3*4</p>'],
])('shows no open mark while %j grows', (text, expected) => expect(html(text, true)).toBe(expected))

it.each([
  ['这很**重', '<p>这很<strong>重</strong></p>'],
  ['第一段\n\n这很**', '<p>第一段</p><p>这很</p>'],
  ['正文\n-', '<p>正文</p>'],
  ['正文\n\n| 甲 | 乙 |\n| --', '<p>正文</p>'],
  ['看[这里](ht', '<p>看这里</p>'],
  // These are whole.
  ['42', '<p>42</p>'],
  ['2**10 = 1024', '<p>2**10 = 1024</p>'],
  ['**全部**', '<p><strong>全部</strong></p>'],
  ['评分5*', '<p>评分5*</p>'],
])('shows of %j, which was stopped or is whole, no open mark', (text, expected) =>
  expect(html(text)).toBe(expected),
)

it('splits a growing text as the whole one, and keeps the blocks that stand', () => {
  const text = '# 题\n\n一段\n第二行\n\n- 甲\n\n- 乙\n\n```\n\n# 码\n```\n| a |\n| - |\n| 1 |\n\n完'
  const growing = new GrowingBlocks()
  const steps = [...text].map((_, at) => growing.split(text.slice(0, at + 1)))
  expect(steps.every((blocks, at) => blocks.join('') === text.slice(0, at + 1))).toBe(true)
  expect(steps.at(-1)).toEqual(new GrowingBlocks().split(text))
  expect(steps.at(-1)).toHaveLength(6)
  expect(growing.split('别的')).toEqual(['别的'])
})
