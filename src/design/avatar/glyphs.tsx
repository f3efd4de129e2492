/*
 * Draws the pictures of one person and of a group as inline SVG. Both spread their props after the
 * fixed viewBox and aria-hidden, so a caller can size or style them and even override those two.
 */
import type { SVGProps } from 'react'

export const PersonGlyph = (props: SVGProps<SVGSVGElement>) => (
  <svg viewBox="0 0 24 24" aria-hidden="true" {...props}>
    <circle cx="12" cy="7" r="5.5" />
    <path d="M2.5 23a9.5 9 0 0 1 19 0z" />
  </svg>
)

export const GroupGlyph = (props: SVGProps<SVGSVGElement>) => (
  <svg viewBox="0 0 24 24" aria-hidden="true" {...props}>
    <circle cx="12" cy="8.5" r="3.8" />
    <path d="M5.5 20.5a6.5 6.8 0 0 1 13 0z" />
    <circle cx="4.2" cy="7.5" r="2.5" />
    <circle cx="19.8" cy="7.5" r="2.5" />
    <path d="M0 16.5a4.6 4.6 0 0 1 6.6-4.6 8.4 8.4 0 0 0-2.4 4.6zM24 16.5a4.6 4.6 0 0 0-6.6-4.6 8.4 8.4 0 0 1 2.4 4.6z" />
  </svg>
)
