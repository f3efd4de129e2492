import type { ReactNode } from 'react'
import styles from './CardFrame.module.css'

interface Props {
  /** A `poster` is a little wider, and its picture reaches to the edges. */
  look?: 'card' | 'poster'
  onPress?: () => void
  children: ReactNode
}

/** The white card of a message that opens something. */
export const CardFrame = ({ look = 'card', onPress, children }: Props) => (
  <div
    className={styles[look]}
    onClick={
      onPress &&
      ((event) => {
        // Without this, the message would take the tap too.
        event.stopPropagation()
        onPress()
      })
    }
  >
    {children}
  </div>
)
