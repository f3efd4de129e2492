/*
 * Passes the labels and the chosen index straight to `TabStrip`, adding its own style; it holds no
 * state, so the caller must update `index` in `onChange`.
 */
import { TabStrip } from '@/design/tabs/TabStrip'
import styles from './DotTabs.module.css'

interface Props {
  labels: string[]
  index: number
  onChange: (index: number) => void
  className?: string
}

/** Tabs with a dot under the chosen one. */
export const DotTabs = ({ labels, index, onChange, className = '' }: Props) => (
  <TabStrip tabs={labels} index={index} onTap={onChange} className={`${styles.tabs} ${className}`}>
    {(label) => label}
  </TabStrip>
)
