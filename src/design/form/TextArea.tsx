import type { ComponentProps } from 'react'
import styles from './TextArea.module.css'

interface Props extends Omit<ComponentProps<'textarea'>, 'onChange'> {
  value: string
  onChange: (value: string) => void
}

/** Room for several lines of text, without a box of its own. */
export const TextArea = ({ onChange, className, ...field }: Props) => (
  <textarea
    {...field}
    className={className ? `${styles.field} ${className}` : styles.field}
    onChange={({ target }) => onChange(target.value)}
  />
)
