/*
 * Builds HTML from template strings and keeps finished markup apart from plain text. Fragments
 * stay wrapped while they are nested, so an outer template inserts them as they are, and anything
 * else is escaped. Page joins title, styles and body into one document and unwraps it to a string
 * for the reply.
 */
import { escaped } from '../world/mall/pictures/Pen'

/** Text that is HTML already. */
class Html {
  /**
   * Templates recognise this by instanceof: a lookalike object with a text field passes the type
   * check, but would be put in as "[object Object]".
   */
  constructor(readonly text: string) {}
}

export const raw = (text: string) => new Html(text)

/** HTML in which whatever is put in stays text, unless it is HTML itself. */
export const html = (parts: TemplateStringsArray, ...values: (Html | string | number)[]) =>
  new Html(
    parts.reduce((text, part, index) => {
      // Reduce starts with the first part as its text, so index begins at 1 and value 0 lands
      // between parts 0 and 1.
      const value = values[index - 1]
      return text + (value instanceof Html ? value.text : escaped(String(value))) + part
    }),
  )

/**
 * The body's class sets --colour; a kind without a rule here leaves main buttons with no
 * background.
 */
const styles = `
  * { box-sizing: border-box }
  body { margin: 0; padding: 48px 24px; font: 16px/1.6 'PingFang SC', 'Noto Sans CJK SC', sans-serif; color: #333;
    background: #f7f7f9; text-align: center }
  .wechat { --colour: #07c160 } .alipay { --colour: #1677ff } .counter { --colour: #7d63e8 } .plain { --colour: #a47cf9 }
  h1 { font-size: 22px; font-weight: 600 }
  .shop { margin: 0; color: #888 }
  .amount { margin: 4px 0 36px; font-size: 44px; font-weight: 600; line-height: 1.2 }
  .amount small { margin-right: 4px; font-size: 24px }
  button { width: 100%; max-width: 320px; height: 48px; margin: 6px 0; border: 0; border-radius: 12px; font: inherit;
    color: #333; background: #fff }
  button.main { color: #fff; background: var(--colour); font-weight: 600 }
  details { margin-top: 28px; color: #888; font-size: 14px }
  summary { padding: 8px }
  article { max-width: 640px; margin: -32px auto 0; text-align: left }
  article img { width: 100%; border-radius: 12px }
  article h1 { margin: 16px 0 4px; font-size: 24px } article h2 { margin: 28px 0 8px; font-size: 18px }
`

/** A whole page that stands outside the application. */
export const page = (title: string, kind: string, body: Html): string =>
  html`<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>${raw(styles)}</style>
<body class="${kind}">${body}</body>
</html>`.text
