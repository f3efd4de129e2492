import type { ComponentProps, ReactNode } from 'react'
import styles from './XTextField.module.css'

interface Props extends Omit<ComponentProps<'input'>, 'onChange'> {
  value: string
  onChange: (value: string) => void
  /** Before and behind what is written: a country's number, a button. */
  leading?: ReactNode
  trailing?: ReactNode
  /** Of the whole box. */
  className?: string
}

/** A rounded box for one line of text, 53 high. */
export function XTextField({ onChange, leading, trailing, className, ...input }: Props) {
  return (
    <div className={className ? `${styles.field} ${className}` : styles.field}>
      {leading && <span className={styles.leading}>{leading}</span>}
      <input {...input} onChange={(event) => onChange(event.target.value)} />
      {trailing}
    </div>
  )
}
