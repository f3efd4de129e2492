import type { ComponentProps, ReactNode } from 'react'
import styles from './TextField.module.css'

interface Props extends Omit<ComponentProps<'input'>, 'onChange'> {
  value: string
  onChange: (value: string) => void
  /** The most characters. A longer text is cut, but not while a Chinese word is still being typed. */
  maxCharacters?: number
  /** Stand before and behind the text: a country's number, a button. */
  leading?: ReactNode
  trailing?: ReactNode
  /** The style of the whole box. */
  className?: string
}

/** A rounded box for one line of text, 53 high. */
export function TextField(props: Props) {
  const { onChange, maxCharacters, leading, trailing, className, ...input } = props
  const change = (value: string) => onChange([...value].slice(0, maxCharacters).join(''))
  return (
    <div className={className ? `${styles.field} ${className}` : styles.field}>
      {leading && <span className={styles.leading}>{leading}</span>}
      <input
        {...input}
        onChange={({ target, nativeEvent }) =>
          (nativeEvent as InputEvent).isComposing ? onChange(target.value) : change(target.value)
        }
        onCompositionEnd={({ currentTarget }) => change(currentTarget.value)}
      />
      {trailing}
    </div>
  )
}
