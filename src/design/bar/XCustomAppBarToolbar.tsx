import { BackButton } from './BackButton'
import styles from './XCustomAppBarToolbar.module.css'

/** The bar's content as a plain row, for a header that collapses. */
export function XCustomAppBarToolbar({ title = '' }: { title?: string }) {
  return (
    <div className={styles.row}>
      <BackButton />
      <h1>{title}</h1>
    </div>
  )
}
