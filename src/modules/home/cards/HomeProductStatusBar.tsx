import type { ProductGroupModel } from '@/api/records/home/MallHomePageInfoVO'
import styles from './HomeProductStatusBar.module.css'

interface Props {
  groups: readonly ProductGroupModel[]
  selectedIndex: number
  onTap: (index: number) => void
}

/** The groups of the products below. */
export function HomeProductStatusBar({ groups, selectedIndex, onTap }: Props) {
  return (
    <div className={styles.bar} role="tablist">
      {groups.map(({ id, name, subtitle }, index) => (
        <button
          key={id}
          type="button"
          role="tab"
          aria-selected={index === selectedIndex}
          onClick={() => onTap(index)}
        >
          <span>{name}</span>
          <small>{subtitle}</small>
        </button>
      ))}
    </div>
  )
}
