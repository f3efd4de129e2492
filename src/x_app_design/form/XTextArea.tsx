import type { ComponentProps } from 'react'
import styles from './XTextArea.module.css'

interface Props extends Omit<ComponentProps<'textarea'>, 'onChange'> {
  value: string
  onChange: (value: string) => void
}

/** Room for several lines of text, without a box of its own. */
export const XTextArea = ({ onChange, className, ...field }: Props) => (
  <textarea
    {...field}
    className={className ? `${styles.field} ${className}` : styles.field}
    onChange={({ target }) => onChange(target.value)}
  />
)
