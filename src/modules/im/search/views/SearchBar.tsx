import { observer } from 'mobx-react-lite'
import { useId } from 'react'
import { SearchBox } from '@/design/bar/SearchBox'
import { imTexts } from '@/design/strings/imTexts'
import { TitleBar } from '@/modules/im/views/TitleBar'
import type { CommonSearchController } from '../CommonSearchController'
import styles from './SearchBar.module.css'

interface Props {
  controller: CommonSearchController
  /** Runs when the cancel button is tapped. That button replaces the search button. */
  onCancel?: () => void
}

/** The bar of a search page, with its field. */
export const SearchBar = observer(function SearchBar({ controller, onCancel }: Props) {
  const id = useId()
  return (
    <TitleBar
      title={<SearchField controller={controller} id={id} />}
      right={
        onCancel ? (
          <button type="button" className={styles.button} onClick={onCancel}>
            {imTexts.cancel}
          </button>
        ) : (
          // The button submits the form of the field, just as the keyboard's key does.
          <button type="submit" form={id} className={styles.button}>
            {imTexts.search}
          </button>
        )
      }
    />
  )
})

export const SearchField = observer(function SearchField({
  controller,
  id,
}: Pick<Props, 'controller'> & { id?: string }) {
  return (
    <SearchBox
      id={id}
      value={controller.text}
      onChange={(text) => controller.setText(text)}
      onSearch={() => controller.search()}
    />
  )
})
