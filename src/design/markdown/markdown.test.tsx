import { renderToStaticMarkup } from 'react-dom/server'
import { expect, it } from 'vitest'
import { GrowingBlocks } from './GrowingBlocks'
import { GrowingMarkdown, type TextEnd } from './GrowingMarkdown'

const Picture = ({ src, alt }: { src: string; alt: string }) => <img src={src} alt={alt} />
const html = (text: string, end: TextEnd = 'whole') =>
  renderToStaticMarkup(
    <GrowingMarkdown end={end} picture={Picture}>
      {text}
    </GrowingMarkdown>,
  ).replace(/^.*?<div[^>]*>|<\/div>$/g, '')

it.each([
  ['一行\n二行', '<p>一行<br/>二行</p>'],
  ['# 题\n\n3. 三', '<h1>题</h1><ol start="3"><li value="3"><p>三</p></li></ol>'],
  [
    '2026. 今年\n2025. 去年',
    '<ol start="2026" style="padding-left:5.5ch"><li value="2026"><p>今年</p></li><li value="2025"><p>去年</p></li></ol>',
  ],
  ['1. 甲\n1. 乙', '<ol><li value="1"><p>甲</p></li><li><p>乙</p></li></ol>'],
  ['- [ ] 牛奶\n- [x] 蛋', '<ul><li><p>☐ 牛奶</p></li><li><p>☑\uFE0E 蛋</p></li></ul>'],
  ['他说**“你好”**然后`a<b`', '<p>他说<strong>“你好”</strong>然后<code>a&lt;b</code></p>'],
  [
    '装Windows**11**专业版和**Mac**系统',
    '<p>装Windows<strong>11</strong>专业版和<strong>Mac</strong>系统</p>',
  ],
  ['**喝1500**ml，走**8000**step', '<p><strong>喝1500</strong>ml，走<strong>8000</strong>step</p>'],
  ['见[官网](https://a.b/c)，[a.b](https://a.b/)，[此](/x)', '<p>见官网（https://a.b/c），a.b，此</p>'],
  [
    '- | a | b |\n  | - | - |\n  | 1 | 2 | |',
    '<ul><li><table><thead><tr><th><div>a</div></th><th><div>b</div></th></tr></thead><tbody><tr><td><div>1</div></td><td><div>2</div></td></tr></tbody></table></li></ul>',
  ],
  ['<img src=x onerror=alert(1)>', '<p>&lt;img src=x onerror=alert(1)&gt;</p>'],
  [
    '![海](/sea.jpg) [见](javascript:alert(1)) [此](/x)',
    '<p><img src="/sea.jpg" alt="海"/> [见](javascript:alert(1)) 此</p>',
  ],
  [
    '看[**天气**][1]，多云[2]，见[注]\n\n[1]: https://a.b/c\n[2]: /d',
    '<p>看<strong>天气</strong>（https://a.b/c），多云[2]，见[注]</p>',
  ],
  [
    '多云[^1]，有风[^2]\n\n[^1]: 据气象台\n\n[^2]: https://a.b',
    '<p>多云[^1]，有风[^2]（https://a.b）</p><p>[^1]: 据气象台</p>',
  ],
  [
    '| a<br>b |\n| - |\n| 1<br/>2 |',
    '<table><thead><tr><th><div>a<br/>b</div></th></tr></thead><tbody><tr><td><div>1<br/>2</div></td></tr></tbody></table>',
  ],
  [
    '| a |\n| -: |\n| 1 |',
    '<table><thead><tr><th style="text-align:right"><div>a</div></th></tr></thead><tbody><tr><td style="text-align:right"><div>1</div></td></tr></tbody></table>',
  ],
  [
    '> | a | b |\n> | - | - |\n> | 1 | `x || y` |\n> | 2 |',
    '<blockquote><table><thead><tr><th><div>a</div></th><th><div>b</div></th></tr></thead><tbody><tr><td><div>1</div></td><td><div><code>x || y</code></div></td></tr><tr><td><div>2</div></td><td><div></div></td></tr></tbody></table></blockquote>',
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
    '<table><thead><tr><th><div>甲</div></th></tr></thead><tbody><tr><td><div>一</div></td></tr></tbody></table>',
  ],
  [
    '| 甲 | 乙 |\n| - | - |\n| 1 | 2 |',
    '<table><thead><tr><th><div>甲</div></th><th><div>乙</div></th></tr></thead><tbody><tr><td><div>1</div></td><td><div>2</div></td></tr></tbody></table>',
  ],
  ['共\n\n1280', '<p>共</p><p>1280</p>'],
  ['```js\nconst a = **', '<pre data-own-gesture="true"><code>const a = </code></pre>'],
  ['积3*4', '<p>积3*4</p>'],
  ['面（*片儿', '<p>面（<em>片儿</em></p>'],
  ['区间 [0, 1) 之', '<p>区间 [0, 1) 之</p>'],
])('shows no open mark while %j grows', (text, expected) => expect(html(text, 'growing')).toBe(expected))

it.each([
  '装Windows**11**专业版和**Mac**系统，喝**1500**ml水',
  '2**10 = 1024，x**2 + y**2，所以**答案**是它',
  '体积=长*宽*(高+1)',
  '2**10，iPhone15**Pro**版和v2**beta**版',
  '见[官网](https://a.b/c)、[1](https://d.e)和[1]、[0, 1)',
])('takes nothing back of %j while it grows', (text) => {
  const whole = html(text)
  const steps = [...text].map((_, at) => html(text.slice(0, at + 1), 'growing').replace(/(<\/\w+>)+$/, ''))
  expect(steps.filter((step) => !whole.startsWith(step))).toEqual([])
})

it.each([
  ['这很**重', '<p>这很<strong>重</strong></p>'],
  ['第一段\n\n这很**', '<p>第一段</p><p>这很</p>'],
  ['正文\n-', '<p>正文</p>'],
  ['看[这里](ht', '<p>看这里</p>'],
  ['一共\n\n42', '<p>一共</p><p>42</p>'],
])('shows no open mark of %j, which was stopped', (text, expected) =>
  expect(html(text, 'stopped')).toBe(expected),
)

it.each([
  '42',
  '身份证 430***********1234',
  '138****1234，备用 139****5678',
  '卡号****1234和****5678',
  '张*明和李*华，王**、赵**',
  '2**10 = 1024，3*4*5 = 60',
  '2**10，3**2，x**2 + y**2',
  '(1+2)*3*(4+5)=81，总价=（原价-优惠）*数量*（1-折扣）',
  '评分5*',
  '账号 __admin__，密码 _Ab3_，在 \\\\nas\\film',
  '区间 [0, +∞)',
  '约 3~~5 天，或 7~~9 天',
  '勾股 \\( a^2 + b_1 \\, * c \\) 与 \\[ x \\] 与 $$ \\{ y \\} $$',
  '[答案]: B，a[0](10:30)',
  '这很**重',
  '用`npm ru',
])('shows %j as it was written', (text) => expect(html(text)).toBe(`<p>${text}</p>`))

it('splits a growing text as the whole one, and keeps the blocks that stand', () => {
  const text = '# 题\n\n一段\n第二行\n\n- 甲\n\n- 乙\n\n```\n\n# 码\n```\n| a |\n| - |\n| 1 |\n\n完'
  const growing = new GrowingBlocks()
  const steps = [...text].map((_, at) => growing.split(text.slice(0, at + 1)))
  expect(steps.every((blocks, at) => blocks.join('') === text.slice(0, at + 1))).toBe(true)
  expect(steps.at(-1)).toEqual(new GrowingBlocks().split(text))
  expect(steps.at(-1)).toHaveLength(6)
  expect(growing.split('别的')).toEqual(['别的'])
})
