import MarkdownIt from 'markdown-it'
import { useMemo } from 'react'
import { HtmlView } from './HtmlView'

const markdown = new MarkdownIt()

/** A Markdown text from outside. */
export function MarkdownView({ children: text }: { children: string }) {
  const html = useMemo(() => markdown.render(text), [text])
  return <HtmlView>{html}</HtmlView>
}
