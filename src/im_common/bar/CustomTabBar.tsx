import styles from './CustomTabBar.module.css'

interface Props {
  labels: string[]
  index: number
  /** Also for a tap on the selected tab. */
  onTabChanged: (index: number) => void
}

export function CustomTabBar({ labels, index, onTabChanged }: Props) {
  return (
    <div className={styles.bar} role="tablist">
      {labels.map((label, at) => (
        <button
          key={label}
          type="button"
          role="tab"
          aria-selected={at === index}
          onClick={() => onTabChanged(at)}
        >
          {label}
        </button>
      ))}
    </div>
  )
}
