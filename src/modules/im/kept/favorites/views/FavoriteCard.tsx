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
  /** Shows only the beginning of a long text. */
  isShort?: boolean
  /** Stands below the message. */
  children?: ReactNode
}

/** A kept message in a list: who has written it, when, and what. */
export function FavoriteCard({ item, onPress, onLongPress, isShort, children }: Props) {
  const { senderName, senderInitial, senderFaceUrl, timeLabel, content } = item
  return (
    <div className={styles.row}>
      <article
        className={styles.card}
        data-short={isShort ? '' : undefined}
        onPointerDown={onLongPress && longPress(onLongPress)}
      >
        {/* This button covers the whole card, below the card's other buttons. */}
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
