import { TabStrip } from './TabStrip'
import styles from './TitleTabs.module.css'

interface Props {
  titles: readonly string[]
  selectedIndex: number
  onTap: (index: number) => void
  /** Titles as wide as their text, over a short straight stroke. */
  underlined?: boolean
}

/** Titles that share the width, a curved stroke behind the selected one. */
export function TitleTabs({ titles, selectedIndex, onTap, underlined }: Props) {
  return (
    <TabStrip
      tabs={titles}
      index={selectedIndex}
      onTap={onTap}
      className={underlined ? `${styles.bar} ${styles.underlined}` : styles.bar}
    >
      {(title, index) => (
        <>
          {index === selectedIndex && (
            <svg viewBox="0 0 70 10" aria-hidden="true">
              <path d={underlined ? 'M0 5H70' : 'M0 5Q35 15 70 5'} />
            </svg>
          )}
          <span>{title}</span>
        </>
      )}
    </TabStrip>
  )
}
