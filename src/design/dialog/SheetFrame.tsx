import { X } from 'lucide-react'
import type { ReactNode } from 'react'
import { Icon } from '../icon/Icon'
import styles from './SheetFrame.module.css'

interface Props {
  title: ReactNode
  /** A small bar at the top, for the finger that pulls it down. */
  handle?: true
  /** A smaller text under the title. */
  hint?: string
  /** A button at the head's start, as for the way back to the sheet's first view. */
  leading?: ReactNode
  /** A button at the head's end, where the sheet has no close button. */
  action?: ReactNode
  children: ReactNode
  /** Stands below the scrolling content. */
  footer?: ReactNode
  /** The sheet's height as a part of the screen's, from 0 to 1. Without it the sheet is as high as its content. */
  height?: number
  /** Runs when the close button is tapped. Without it the sheet has no close button. */
  onClose?: () => void
}

/** What a bottom sheet looks like: `nav.show((close) => <SheetFrame title="服务说明" onClose={close}>…`. */
export const SheetFrame = ({
  title,
  handle,
  hint,
  leading,
  action,
  children,
  footer,
  height,
  onClose,
}: Props) => (
  <section
    className={styles.sheet}
    style={height ? { height: `calc(${height * 100} * var(--vh))` } : undefined}
  >
    {handle && <i className={styles.handle} />}
    <header>
      {leading}
      <h2>{title}</h2>
      {hint}
      {action}
      {onClose && (
        <button type="button" aria-label="关闭" onClick={() => onClose()}>
          <Icon of={X} size={18} />
        </button>
      )}
    </header>
    <div className={styles.content}>{children}</div>
    {footer && <footer>{footer}</footer>}
  </section>
)
