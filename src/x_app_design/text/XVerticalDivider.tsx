import styles from './XDivider.module.css'

/** As high as the row it stands in. */
export function XVerticalDivider() {
  return <span className={styles.vertical} />
}
