import type { ReactNode } from 'react'
import { AvatarView } from '@/design/avatar/AvatarView'
import { longPress } from '@/platform/gestures/longPress'
import type { FavoriteItem } from '../FavoriteItem'
import styles from './FavoriteCard.module.css'
import { FavoriteContent } from './FavoriteContent'

interface Props {
  item: FavoriteItem
  onPress: () => void
  onLongPress?: () => void
  /** Shows no more than the beginning of a text. */
  isShort?: boolean
  /** Under what was kept. */
  children?: ReactNode
}

/** Something kept, in a list: who said it, when, and what. */
export function FavoriteCard({ item, onPress, onLongPress, isShort, children }: Props) {
  const { senderName, senderInitial, senderFaceUrl, timeLabel, content } = item
  return (
    <div className={styles.row}>
      <article
        className={styles.card}
        data-short={isShort ? '' : undefined}
        onPointerDown={onLongPress && longPress(onLongPress)}
      >
        {/* Lies over the whole card, under the controls in it. */}
        <button
          type="button"
          className={styles.open}
          aria-label={`${senderName} ${content}`}
          onClick={onPress}
        />
        <header>
          <AvatarView size={20} url={senderFaceUrl} nickname={senderInitial} className={styles.avatar} />
          <span>
            {senderName} · {timeLabel}
          </span>
        </header>
        <FavoriteContent item={item} />
        {children}
      </article>
    </div>
  )
}
