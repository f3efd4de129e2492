import DOMPurify from 'dompurify'
import MarkdownIt from 'markdown-it'
import { useMemo } from 'react'
import styles from './MarkdownView.module.css'

const markdown = new MarkdownIt({ breaks: false, html: false })

/** A Markdown text from outside. Its links show as plain text: nothing in it leads anywhere. */
export function MarkdownView({ children: text }: { children: string }) {
  const html = useMemo(
    () => DOMPurify.sanitize(markdown.render(text), { USE_PROFILES: { html: true }, FORBID_TAGS: ['a'] }),
    [text],
  )
  // biome-ignore lint/security/noDangerouslySetInnerHtml: sanitised above
  return <article data-selectable className={styles.text} dangerouslySetInnerHTML={{ __html: html }} />
}
