import { useState } from 'react'
import { Icon } from '@/design/icon/Icon'
import { longPress } from '@/platform/gestures/longPress'
import { firstCharacter } from '@/platform/text/firstCharacter'
import styles from './AvatarView.module.css'
import { GroupGlyph, PersonGlyph } from './glyphs'

interface Props {
  /** A full web address, or a path on the server that the application came from; anything else shows no picture. */
  url?: string | null
  /** Its first character stands in for a missing picture. */
  nickname?: string | null
  isGroup?: boolean
  /** In place of the usual letter and its ground. */
  stand?: { letters: string; color: string }
  /** In units of the design. */
  size?: number
  className?: string
  onPress?: () => void
  onLongPress?: () => void
}

/** The round picture of a person or group. */
export function AvatarView(props: Props) {
  const { url, nickname, isGroup, stand, size = 44, className, onPress, onLongPress } = props
  const [broken, setBroken] = useState<string>()
  const hasPicture = url && url !== broken && /^(https?:\/)?\//.test(url)
  const Tag = onPress ? 'button' : 'span'
  return (
    <Tag
      type={onPress && 'button'}
      className={className ? `${styles.avatar} ${className}` : styles.avatar}
      style={{ '--size': size, '--ground': stand?.color }}
      aria-label={onPress && (nickname || '头像')}
      onClick={onPress}
      onPointerDown={onLongPress && longPress(onLongPress)}
    >
      {hasPicture ? (
        <img src={url} alt="" loading="lazy" decoding="async" onError={() => setBroken(url)} />
      ) : (
        stand?.letters ||
        (!isGroup && firstCharacter(nickname ?? '')) || (
          <Icon of={isGroup ? GroupGlyph : PersonGlyph} size={size / 2} weight={0} filled />
        )
      )}
    </Tag>
  )
}
