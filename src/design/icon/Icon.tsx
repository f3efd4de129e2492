import { type ComponentType, memo, type SVGProps } from 'react'
import styles from './Icon.module.css'

interface Props {
  /** A glyph of `lucide-react`, or a drawing of our own that takes an SVG's properties. Each ships with its users. */
  of: ComponentType<SVGProps<SVGSVGElement>>
  /** In units of the design. */
  size?: number
  /** The width of the lines, in units of the glyph, which is 24 wide. */
  weight?: number
  filled?: boolean
  className?: string
}

/** A glyph in the colour of the text around it. The control that holds it says what it means. */
export const Icon = memo(function Icon({ of: Glyph, size = 24, weight = 2, filled, className }: Props) {
  return (
    <Glyph
      className={className ? `${styles.icon} ${className}` : styles.icon}
      style={{ '--size': size }}
      strokeWidth={weight}
      fill={filled ? 'currentColor' : 'none'}
      aria-hidden="true"
    />
  )
})
