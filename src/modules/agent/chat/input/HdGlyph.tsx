import type { SVGProps } from 'react'

export const HdGlyph = (props: SVGProps<SVGSVGElement>) => (
  <svg viewBox="0 0 24 24" stroke="currentColor" strokeLinecap="round" aria-hidden="true" {...props}>
    <rect x="2" y="5" width="20" height="14" rx="3" />
    <path d="M6 9v6M6 12h4M10 9v6M14 9v6h1.5a3 3 0 0 0 0-6Z" />
  </svg>
)
