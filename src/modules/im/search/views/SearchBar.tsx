import { observer } from 'mobx-react-lite'
import { useId } from 'react'
import { SearchBox } from '@/im_common/bar/SearchBox'
import { TitleBar } from '@/im_common/bar/TitleBar'
import { StrRes } from '@/x_app_design/strings/StrRes'
import type { CommonSearchLogic } from '../CommonSearchLogic'
import styles from './SearchBar.module.css'

interface Props {
  logic: CommonSearchLogic
  /** Stands in place of the search button. */
  onCancel?: () => void
}

/** The field of a search page, in its bar. */
export const SearchBar = observer(function SearchBar({ logic, onCancel }: Props) {
  const id = useId()
  return (
    <TitleBar
      title={<SearchField logic={logic} id={id} />}
      right={
        onCancel ? (
          <button type="button" className={styles.button} onClick={onCancel}>
            {StrRes.cancel}
          </button>
        ) : (
          // It sends the field's form, as the keyboard's key does.
          <button type="submit" form={id} className={styles.button}>
            {StrRes.search}
          </button>
        )
      }
    />
  )
})

export const SearchField = observer(function SearchField({
  logic,
  id,
}: Pick<Props, 'logic'> & { id?: string }) {
  return (
    <SearchBox
      id={id}
      value={logic.text}
      onChange={(text) => logic.setText(text)}
      onSearch={() => logic.search()}
    />
  )
})
