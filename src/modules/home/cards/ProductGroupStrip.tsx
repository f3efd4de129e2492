import type { ProductGroup } from '@/api/records/home/HomeContent'
import { TabStrip } from '@/design/tabs/TabStrip'
import styles from './ProductGroupStrip.module.css'

interface Props {
  groups: readonly ProductGroup[]
  selectedIndex: number
  onTap: (index: number) => void
}

/** The strip to choose which group of products shows below it. */
export function ProductGroupStrip({ groups, selectedIndex, onTap }: Props) {
  return (
    <TabStrip tabs={groups} index={selectedIndex} onTap={onTap} className={styles.bar}>
      {({ name, subtitle }) => (
        <>
          <span>{name}</span>
          <small>{subtitle}</small>
        </>
      )}
    </TabStrip>
  )
}
