import type { Token } from 'markdown-it'

export interface Node {
  token: Token
  children: Node[]
  /** A text of everything that the node shows. Two nodes with the same signature look the same. */
  signature: string
}

/** The parser's tokens as the tree that they describe. */
export function treeOf(tokens: Token[]): Node[] {
  const root: Node[] = []
  const open: Node[] = []
  for (const token of tokens) {
    if (token.nesting < 0) {
      const node = open.pop()!
      const parent = open.at(-1)
      if (parent) parent.signature += node.signature
      continue
    }
    const node: Node = {
      token,
      children: [],
      signature: `<${token.tag} ${token.attrs ?? ''}>${token.content}`,
    }
    ;(open.at(-1)?.children ?? root).push(node)
    if (token.nesting > 0) open.push(node)
    else if (open.length) open.at(-1)!.signature += node.signature
  }
  return root
}
