import { Inbox } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import styles from './EmptyView.module.css'

export const EmptyView = () => (
  <p className={styles.empty}>
    <Icon of={Inbox} size={60} weight={1} />
    暂无内容
  </p>
)
