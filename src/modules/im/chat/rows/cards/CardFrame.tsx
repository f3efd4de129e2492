import type { ReactNode } from 'react'
import styles from './CardFrame.module.css'

interface Props {
  /** `poster`: a little wider, its pictures reach to the edges. */
  look?: 'card' | 'poster'
  onPress?: () => void
  children: ReactNode
}

/** The white card of a message that leads somewhere. */
export const CardFrame = ({ look = 'card', onPress, children }: Props) => (
  <div
    className={styles[look]}
    onClick={
      onPress &&
      ((event) => {
        // The tap is the card's, not the message's.
        event.stopPropagation()
        onPress()
      })
    }
  >
    {children}
  </div>
)
