import type { CSSProperties, ReactNode } from 'react'
import styles from './GradientButton.module.css'

interface Props {
  children: ReactNode
  /** Without it the button is disabled. */
  onPress?: () => void
  /** The button submits the form around it. */
  submits?: boolean
  /** It costs money or signs out: the navigation lets no tap through that comes before the user can have read it. */
  needsLook?: boolean
  /** In place of the brand's gradient. */
  background?: string
  color?: string
  /** In units of the design; without a width it fills its row. */
  width?: number
  height?: number
  radius?: number
  className?: string
}

export function GradientButton(props: Props) {
  const {
    children,
    onPress,
    submits,
    needsLook,
    background,
    color,
    width,
    height = 46,
    radius = 12,
    className,
  } = props
  const style: CSSProperties = { '--height': height, '--radius': radius, background, color }
  if (width !== undefined) style['--width'] = width
  return (
    <button
      type={submits ? 'submit' : 'button'}
      className={className ? `${styles.button} ${className}` : styles.button}
      data-fills={width === undefined ? '' : undefined}
      data-needs-look={needsLook ? '' : undefined}
      style={style}
      disabled={!onPress && !submits}
      onClick={onPress}
    >
      {children}
    </button>
  )
}
