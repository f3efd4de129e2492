import type { ComponentProps } from 'react'
import styles from './Button.module.css'

/** The filled button of messages and meetings. A class may set its height, room, radius, `--color` and `--disabled`. */
export const Button = ({ className, ...props }: ComponentProps<'button'>) => (
  <button type="button" {...props} className={className ? `${styles.button} ${className}` : styles.button} />
)
