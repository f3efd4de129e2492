import DOMPurify from 'dompurify'
import { useMemo } from 'react'
import styles from './HtmlView.module.css'

/** Text to read and nothing more: links, forms and style sheets of its own would reach beyond it. */
const SANITIZE = {
  USE_PROFILES: { html: true },
  FORBID_TAGS: ['a', 'style', 'form', 'input', 'textarea', 'select', 'button', 'video', 'audio'],
}

/** HTML from outside. */
export function HtmlView({ children: html }: { children: string }) {
  const safe = useMemo(() => DOMPurify.sanitize(html, SANITIZE), [html])
  // biome-ignore lint/security/noDangerouslySetInnerHtml: sanitised above
  return <article data-selectable className={styles.text} dangerouslySetInnerHTML={{ __html: safe }} />
}
