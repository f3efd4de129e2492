import { Star } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import styles from './EmptyFavoritesView.module.css'

export const EmptyFavoritesView = () => (
  <div className={styles.view}>
    <Icon of={Star} size={56} weight={1.2} />
    <p>暂无收藏内容</p>
    <p>长按聊天消息即可添加到收藏</p>
  </div>
)
