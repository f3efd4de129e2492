/*
 * Renders one Markdown sample twice: whole, and as a text that is still arriving. The sample mixes
 * headings, lists, a quote, a table, a link and raw HTML, once inside a code block and once
 * outside, so the treatment of each can be compared.
 */
import { useEffect, useState } from 'react'
import { GrowingMarkdown } from '@/design/markdown/GrowingMarkdown'
import { MarkdownView } from '@/design/markdown/MarkdownView'
import { PageFrame } from '@/design/page/PageFrame'
import { definePage } from '@/platform/navigation'

const TEXT = `# 用户协议
欢迎使用**萤伴**。请*仔细阅读*以下条款，[链接](https://example.com)不会跳转。

## 一、账号
1. 每个手机号只能注册一个账号；
2. 请妥善保管密码 \`abc123\`。

### 注意
- 不得转让账号
- 不得发布违法内容

> 我们重视您的隐私。

---

| 项目 | 用途 | 是否必须 | 保存期限 |
|---|---|---|---|
| 手机号 | 注册与登录 | 是 | 账号存续期间 |
| 位置 | 推荐附近的商品 | 否 | 不保存 |

\`\`\`
<script>alert(1)</script>
\`\`\`
<img src=x onerror=alert(1)>`

const PIECE_MS = 50

/** The text grows by a few characters at a time, as an answer of the agent does. */
function Growing() {
  const [length, grow] = useState(0)
  // The update takes the current length as its argument, since this effect runs once and would
  // otherwise keep seeing 0. At 4 characters per 50 ms the text grows by about 80 a second. Length
  // may pass the end of TEXT, where slice simply returns all of it and end becomes 'whole'. The
  // cleanup stops the timer when the page goes.
  useEffect(() => {
    const timer = setInterval(() => grow((length) => length + 4), PIECE_MS)
    return () => clearInterval(timer)
  }, [])
  return (
    <GrowingMarkdown end={length < TEXT.length ? 'growing' : 'whole'} picture={() => null}>
      {TEXT.slice(0, length)}
    </GrowingMarkdown>
  )
}

function MarkdownPage() {
  return (
    <PageFrame title="Markdown 文本" padding={15}>
      <MarkdownView>{TEXT}</MarkdownView>
      <hr />
      <Growing />
    </PageFrame>
  )
}

export default definePage({ view: MarkdownPage })
