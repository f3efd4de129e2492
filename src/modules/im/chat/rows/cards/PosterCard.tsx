import { Link2 } from 'lucide-react'
import type { ReactNode } from 'react'
import { Icon } from '@/design/icon/Icon'
import { CardFrame } from './CardFrame'
import styles from './PosterCard.module.css'

interface Props {
  title: string
  content: string
  onPress: () => void
  /** The picture, which reaches from edge to edge. */
  children: ReactNode
}

/** A card that opens a mini-program. */
export const PosterCard = ({ title, content, onPress, children }: Props) => (
  <CardFrame look="poster" onPress={onPress}>
    <div className={styles.words}>
      <h4>{title}</h4>
      {content.trim() && <p>{content}</p>}
    </div>
    {children}
    <footer className={styles.footer}>
      <Icon of={Link2} size={12} />
      小程序
    </footer>
  </CardFrame>
)
