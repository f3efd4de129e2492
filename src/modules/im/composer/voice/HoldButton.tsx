import type { ReactNode } from 'react'
import styles from './HoldButton.module.css'
import type { VoiceHold } from './VoiceHold'

/** The button in place of a text field that records while it is held. */
export const HoldButton = ({ hold, children }: { hold: VoiceHold; children: ReactNode }) => (
  <button
    type="button"
    className={styles.button}
    data-own-gesture
    onPointerDown={hold.onPointerDown}
    onContextMenu={(event) => event.preventDefault()}
  >
    {children}
  </button>
)
