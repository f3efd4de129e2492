/*
 * Draws titles through `TabStrip` and adds an arc to the one at `selectedIndex`. It holds no
 * selection of its own: `onTap` is handed on, and the arc moves only when the caller passes
 * another index.
 */
import { TabStrip } from '@/x_app_design/tabs/TabStrip'
import styles from './ActivityStatusBar.module.css'

interface Props {
  titles: readonly string[]
  selectedIndex: number
  onTap: (index: number) => void
}

/** Titles that share the width, a curved stroke behind the selected one. */
export function ActivityStatusBar({ titles, selectedIndex, onTap }: Props) {
  return (
    <TabStrip tabs={titles} index={selectedIndex} onTap={onTap} className={styles.bar}>
      {(title, index) => (
        <>
          {index === selectedIndex && (
            <svg viewBox="0 0 70 10" aria-hidden="true">
              <path d="M0 5Q35 15 70 5" />
            </svg>
          )}
          <span>{title}</span>
        </>
      )}
    </TabStrip>
  )
}
