import { Icon } from '@/design/icon/Icon'
import styles from './NothingHere.module.css'

interface Props {
  icon?: Parameters<typeof Icon>[0]['of']
  children: string
}

/** Shows that a list has no records, or that a meeting has no recording, summary or transcript. */
export const NothingHere = ({ icon, children }: Props) => (
  <div className={styles.nothing}>
    {icon && <Icon of={icon} size={64} weight={1.2} />}
    <p>{children}</p>
  </div>
)
