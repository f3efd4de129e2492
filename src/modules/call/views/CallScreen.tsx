import type { ReactNode } from 'react'
import { Icon } from '@/design/icon/Icon'
import type { CallType } from '@/live/calls/Calls'
import styles from './CallScreen.module.css'
import { callTypes } from './callTypes'

interface Props {
  callType: CallType
  name: string
  avatar: ReactNode
  /** What is happening in the call, in words. */
  status: string
  /** Stands behind everything and fills the screen. */
  background?: ReactNode
  /** Stands in the header, beside the kind of the call. */
  corner?: ReactNode
  /** The background shows the other person's own video, so the name becomes small and moves up. */
  isSeen?: boolean
  buttons: ReactNode
  children?: ReactNode
}

/** The frame that the ringing phone and the running call share. */
export function CallScreen(props: Props) {
  const { callType, name, avatar, status, background, corner, isSeen, buttons, children } = props
  const { label, icon } = callTypes[callType]
  return (
    <main className={styles.screen} data-seen={isSeen || undefined} data-wide>
      <div className={styles.background}>{background}</div>
      <header>
        <span className={styles.chip}>
          <Icon of={icon} size={16} />
          {label}
        </span>
        {corner && <span className={styles.chip}>{corner}</span>}
      </header>
      <section className={styles.person}>
        {avatar}
        <h1>{name}</h1>
        <p role="status">{status}</p>
      </section>
      <footer>{buttons}</footer>
      {children}
    </main>
  )
}

/** The other person's avatar behind the screen. Without one, or if it can't be loaded, the background stays dark. */
export const CallBackground = ({ url }: { url: string }) => url && <img src={url} alt="" />
