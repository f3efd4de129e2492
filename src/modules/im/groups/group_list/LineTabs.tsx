import { TabStrip } from '@/design/tabs/TabStrip'
import styles from './LineTabs.module.css'

interface Props {
  labels: string[]
  index: number
  /** Runs at every tap on a tab, also on the selected one. */
  onTabChanged: (index: number) => void
}

export function LineTabs({ labels, index, onTabChanged }: Props) {
  return (
    <TabStrip tabs={labels} index={index} onTap={onTabChanged} className={styles.bar}>
      {(label) => label}
    </TabStrip>
  )
}
