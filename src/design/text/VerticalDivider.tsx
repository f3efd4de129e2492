import styles from './Divider.module.css'

/** As high as the row it stands in. */
export function VerticalDivider() {
  return <span className={styles.vertical} />
}
