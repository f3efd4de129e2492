import { type ComponentType, createElement, memo, type ReactNode, useState } from 'react'
import { decidedText, withoutLooseMarks } from './decidedText'
import { GrowingBlocks } from './GrowingBlocks'
import styles from './HtmlView.module.css'
import { blockTokens, finished, linksOf, unfinished } from './parsers'
import { type Node, treeOf } from './treeOf'

/** Shows a picture of the text, whose address comes from outside. */
export type PictureView = ComponentType<{ src: string; alt: string }>

/** More text may arrive, or would have if nobody had stopped it, or all of it is there. */
export type TextEnd = 'growing' | 'stopped' | 'whole'

interface Props {
  children: string
  /** Whoever brings the text knows it. The text itself doesn't tell: "[0, 1)" is no link that was stopped. */
  end: TextEnd
  picture: PictureView
}

const shownEnd: Record<TextEnd, (text: string) => string> = {
  growing: decidedText,
  stopped: withoutLooseMarks,
  whole: (text) => text,
}

/**
 * A Markdown text from outside that is shown while it arrives. What stands stays as it is; only the end is drawn anew,
 * and no mark shows that is still open, nor one that stayed open because the text was stopped. Links lead nowhere, so
 * their addresses stand beside them.
 */
export function GrowingMarkdown({ children: text, end, picture }: Props) {
  const [blocks] = useState(() => new GrowingBlocks())
  const parts = blocks.split(text)
  const last = parts.length - 1
  const addresses = parts.filter((part) => ADDRESS.test(part)).join('')
  return (
    <div data-selectable className={styles.text}>
      {parts.map((part, at) => (
        <Block
          key={at}
          text={at === last ? shownEnd[end](part) : part}
          isOpen={at === last && end !== 'whole'}
          picture={picture}
          addresses={part.includes('[') ? addresses : ''}
        />
      ))}
    </div>
  )
}

/** "[1]: https://…", for links such as "[weather][1]" anywhere in the text. */
const ADDRESS = /^\s*\[[^\]\n]+\]:/

interface PartProps {
  /** True if the end of the part hasn't arrived yet. */
  isOpen: boolean
  picture: PictureView
  /** The lines that say where links of the text lead. */
  addresses: string
}

const Block = memo(function Block({ text, ...part }: PartProps & { text: string }) {
  return elementsOf(treeOf(blockTokens(text)), part)
})

const Element = memo(
  function Element({ node, ...part }: PartProps & { node: Node }): ReactNode {
    const { token, children } = node
    if (token.type === 'inline') return <Inline text={token.content} {...part} />
    // A line that says where a link leads shows nothing itself.
    if (!token.tag) return null
    if (token.tag === 'code')
      return (
        <pre data-own-gesture>
          <code>{piecesOf(token.content)}</code>
        </pre>
      )
    const content = children.length ? elementsOf(children, part) : []
    if (/^t[hd]$/.test(token.tag)) return createElement(token.tag, attributesOf(node), <div>{content}</div>)
    return createElement(token.tag, attributesOf(node), ...content)
  },
  (a, b) => a.node.signature === b.node.signature && a.isOpen === b.isOpen && a.addresses === b.addresses,
)

function attributesOf({ token, children }: Node) {
  const numberOf = (name: string) => token.attrGet(name) && { [name]: Number(token.attrGet(name)) }
  const align = /text-align:(\w+)/.exec(String(token.attrGet('style')))?.[1]
  const digits = token.tag === 'ol' ? Math.max(...children.map(({ token }) => token.info.length)) : 0
  return {
    ...numberOf('start'),
    ...numberOf('value'),
    ...(align && { style: { textAlign: align } }),
    // A year before an item would be cut off at the edge of the text.
    ...(digits > 2 && { style: { paddingLeft: `${digits + 1.5}ch` } }),
  }
}

/** Only the last of them can still be open. */
const elementsOf = (nodes: Node[], { isOpen, ...part }: PartProps) =>
  nodes.map((node, at) => (
    <Element key={at} node={node} isOpen={isOpen && at === nodes.length - 1} {...part} />
  ))

function Inline({ text, isOpen, picture, addresses }: PartProps & { text: string }) {
  const [line] = (isOpen ? unfinished : finished).parseInline(text, linksOf(addresses))
  return inlineViews(treeOf(line!.children!), picture)
}

const inlineViews = (nodes: Node[], picture: PictureView): ReactNode[] =>
  nodes.flatMap(({ token, children }, at) => {
    const { type, tag, content } = token
    if (type === 'softbreak' || type === 'hardbreak') return <br key={at} />
    if (type === 'code_inline') return <code key={at}>{content}</code>
    if (type === 'image')
      return createElement(picture, { key: at, src: String(token.attrGet('src')), alt: content })
    if (type === 'link_open') {
      const text = children.map(textOf).join('')
      // A number alone is a note, and would be read as part of the sentence.
      const isNote = /^\^?\d+$/.test(text)
      const views = [isNote && '[', ...inlineViews(children, picture), isNote && ']']
      return [...views, addressBeside(text, finished.normalizeLinkText(String(token.attrGet('href'))))]
    }
    if (tag) return createElement(tag, { key: at }, ...inlineViews(children, picture))
    return piecesOf(content)
  })

/** The address of a link whose text doesn't say it. One without a server says nothing. */
function addressBeside(text: string, address: string) {
  const [, place] = /^\w+:(?:\/\/)?(.+?)\/?$/.exec(address) ?? []
  return place && !text.includes(place) && `（${address}）`
}

const textOf = ({ token, children }: Node): string => token.content + children.map(textOf).join('')

const PIECE = 500

/** A long text in parts: of one that grows, the browser lays out only the last part anew. */
function piecesOf(text: string): string | string[] {
  if (text.length <= PIECE) return text
  return text.match(new RegExp(`[^]{1,${PIECE}}`, 'gu'))!
}
