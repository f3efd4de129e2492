import styles from './ActivityStatusBar.module.css'

interface Props {
  titles: readonly string[]
  selectedIndex: number
  onTap: (index: number) => void
}

/** Titles that share the width, a curved stroke behind the selected one. */
export function ActivityStatusBar({ titles, selectedIndex, onTap }: Props) {
  return (
    <div className={styles.bar} role="tablist">
      {titles.map((title, index) => (
        <button
          key={index}
          type="button"
          role="tab"
          aria-selected={index === selectedIndex}
          onClick={() => onTap(index)}
        >
          {index === selectedIndex && (
            <svg viewBox="0 0 70 10" aria-hidden="true">
              <path d="M0 5Q35 15 70 5" />
            </svg>
          )}
          <span>{title}</span>
        </button>
      ))}
    </div>
  )
}
