/*
 * Draws a filled disc with a white upward arrow; props passed in override the defaults on the svg.
 */
import type { SVGProps } from 'react'

export const SendGlyph = (props: SVGProps<SVGSVGElement>) => (
  <svg viewBox="0 0 24 24" aria-hidden="true" {...props}>
    <circle cx="12" cy="12" r="12" fill="var(--im-primary)" stroke="none" />
    <path
      d="M12 17.5v-11M7 11.5l5-5 5 5"
      fill="none"
      stroke="#fff"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </svg>
)
