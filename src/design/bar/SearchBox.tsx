/*
 * Shows a search field whose text the parent owns, with a clear button while it holds text and a
 * scan button if onScan is given. Typing goes through useComposedText to onChange, and the parent
 * passes the new text back as value. Submitting, by the keyboard or by a button tied to the form's
 * id, takes the focus off the field and hands value to onSearch.
 */
import { CircleX, ScanLine, Search } from 'lucide-react'
import { useRef } from 'react'
import { useComposedText } from '@/design/form/useComposedText'
import { Icon } from '@/design/icon/Icon'
import { imTexts } from '@/design/strings/imTexts'
import styles from './SearchBox.module.css'

interface Props {
  value: string
  onChange: (value: string) => void
  /** The keyboard's search key. */
  onSearch?: (value: string) => void
  /** After the clear button has emptied the field. */
  onClear?: () => void
  /** Adds the scan button. */
  onScan?: () => void
  hint?: string
  autoFocus?: boolean
  /** Of its form, for a button elsewhere that searches. */
  id?: string
  className?: string
}

export function SearchBox(props: Props) {
  const {
    value,
    onChange,
    onSearch,
    onClear,
    onScan,
    hint = imTexts.search,
    autoFocus,
    id,
    className,
  } = props
  const field = useRef<HTMLInputElement>(null)
  const text = useComposedText(value, onChange)
  return (
    <form
      id={id}
      className={className ? `${styles.box} ${className}` : styles.box}
      onSubmit={(event) => {
        event.preventDefault()
        field.current!.blur()
        // This is the parent's value as of the last render, so a search sees only what the parent
        // has stored from onChange.
        onSearch?.(value)
      }}
    >
      <Icon of={Search} size={16} className={styles.glyph} />
      <input
        ref={field}
        type="search"
        enterKeyHint="search"
        autoComplete="off"
        {...text}
        placeholder={hint}
        aria-label={hint}
        autoFocus={autoFocus}
      />
      {text.value && (
        <button
          type="button"
          aria-label="清空"
          onClick={() => {
            // The parent hears of the empty text before onClear runs. The focus returns to the
            // field so that the user can type on at once, as the clear button goes away with the
            // text.
            onChange('')
            field.current!.focus()
            onClear?.()
          }}
        >
          <Icon of={CircleX} size={18} />
        </button>
      )}
      {onScan && (
        <button type="button" aria-label="扫一扫" onClick={onScan}>
          <Icon of={ScanLine} size={22} />
        </button>
      )}
    </form>
  )
}
