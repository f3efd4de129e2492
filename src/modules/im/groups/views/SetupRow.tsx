import { ChevronRight } from 'lucide-react'
import type { ReactNode } from 'react'
import { Switch } from '@/design/form/Switch'
import { Icon } from '@/design/icon/Icon'
import styles from './SetupRow.module.css'

interface Props {
  title: string
  value?: string
  /** Stands before the arrow. */
  trailing?: ReactNode
  /** A text below the row, of three lines at most. */
  bottomText?: string
  /** Runs when the row is tapped. Without it, the row has no arrow. */
  onPress?: () => void
}

/** A row of a group's settings. */
export function SetupRow({ title, value, trailing, bottomText, onPress }: Props) {
  const Row = onPress ? 'button' : 'div'
  return (
    <Row type={onPress && 'button'} className={styles.row} onClick={onPress}>
      <span className={styles.line}>
        <span className={styles.title}>{title}</span>
        {value !== undefined && <span className={styles.value}>{value}</span>}
        {trailing}
        {onPress && <Icon of={ChevronRight} size={20} weight={1.5} className={styles.arrow} />}
      </span>
      {bottomText && <span className={styles.bottomText}>{bottomText}</span>}
    </Row>
  )
}

interface SwitchProps {
  title: string
  on: boolean
  onChange: (on: boolean) => void
}

export function SwitchRow({ title, on, onChange }: SwitchProps) {
  return <SetupRow title={title} trailing={<Switch on={on} onChange={onChange} label={title} />} />
}
