/*
 * Draws a strip of text tabs whose selection stays with the caller: a tap merely reports its index
 * through `onTabChanged`.
 */
import { TabStrip } from '@/design/tabs/TabStrip'
import styles from './CustomTabBar.module.css'

interface Props {
  labels: string[]
  index: number
  /** Also for a tap on the selected tab. */
  onTabChanged: (index: number) => void
}

export function CustomTabBar({ labels, index, onTabChanged }: Props) {
  return (
    <TabStrip tabs={labels} index={index} onTap={onTabChanged} className={styles.bar}>
      {(label) => label}
    </TabStrip>
  )
}
