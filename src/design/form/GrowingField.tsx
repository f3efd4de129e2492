import type { ComponentProps } from 'react'
import styles from './GrowingField.module.css'

interface Props extends ComponentProps<'textarea'> {
  /** What stands in the field, if React doesn't write it there. */
  text?: string
}

/** A field that is as high as its text. Its class says how it looks and how high it may become. */
export const GrowingField = ({ text, ...field }: Props) => (
  // The text is also drawn behind the field, which takes its height from it: only new browsers have `field-sizing`.
  <div className={styles.field}>
    <textarea {...field} />
    <div className={field.className} data-text={`${text ?? field.value} `} />
  </div>
)
