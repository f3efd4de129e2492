/*
 * Puts a search field in the title slot of AppBar and hands the bar's own props on unchanged. With
 * onPress the field is a plain button showing the value or the hint; without it, it is a form
 * around an input that useComposedText drives. The keyboard's search key and the optional button
 * both submit that form, so they share one handler.
 */
import { Search } from 'lucide-react'
import { GradientButton } from '../button/GradientButton'
import { useComposedText } from '../form/useComposedText'
import { Icon } from '../icon/Icon'
import { AppBar, type AppBarProps } from './AppBar'
import styles from './SearchAppBar.module.css'

interface Props extends Pick<AppBarProps, 'actions' | 'bottom' | 'leading' | 'showBack'> {
  hint?: string
  value?: string
  onChange?: (text: string) => void
  /** The keyboard's search key, and the button beside the field. */
  onSearch?: (text: string) => void
  /** The button "搜索" in the field. */
  showSearch?: boolean
  /** Makes the field an entry that opens a search page. */
  onPress?: () => void
  autoFocus?: boolean
}

export function SearchAppBar(props: Props) {
  const {
    hint = '请输入商品名称/订单号',
    value = '',
    onChange,
    onSearch,
    showSearch,
    onPress,
    autoFocus,
  } = props
  const { actions, bottom, leading, showBack } = props
  // Called even when the field turns out to be a button, because a hook must run on every render
  // in the same order.
  const text = useComposedText(value, onChange)
  const field = onPress ? (
    <button type="button" className={styles.field} onClick={onPress}>
      <Icon of={Search} size={18} />
      <span className={styles.hint}>{value || hint}</span>
    </button>
  ) : (
    <form
      className={styles.field}
      onSubmit={(event) => {
        event.preventDefault()
        // The text is read from the input itself, so onSearch gets what stands in the field at
        // that moment, whether or not the caller keeps value up to date.
        const input = event.currentTarget.querySelector('input')!
        input.blur()
        onSearch?.(input.value)
      }}
    >
      <Icon of={Search} size={18} />
      <input type="text" enterKeyHint="search" placeholder={hint} autoFocus={autoFocus} {...text} />
      {showSearch && (
        <GradientButton
          submits
          width={48}
          height={24}
          radius={13.5}
          background="var(--color-brand)"
          className={styles.button}
        >
          搜索
        </GradientButton>
      )}
    </form>
  )
  return (
    <AppBar
      {...{ actions, bottom, leading, showBack }}
      title={
        <div className={styles.room} data-last={!actions}>
          {field}
        </div>
      }
    />
  )
}
