import type { ReactNode } from 'react'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { Wheels } from '@/design/wheel/Wheels'
import styles from './WheelSheet.module.css'

interface Props {
  title: string
  children: ReactNode
  onCancel: () => void
  onConfirm: () => void
}

/** A sheet with wheels below the buttons to cancel and to confirm. */
export const WheelSheet = ({ title, children, onCancel, onConfirm }: Props) => (
  <SheetFrame
    title={title}
    leading={
      <button type="button" onClick={onCancel}>
        <span className={styles.cancel}>取消</span>
      </button>
    }
    action={
      <button type="button" onClick={onConfirm}>
        <span className={styles.confirm}>确定</span>
      </button>
    }
  >
    <Wheels>{children}</Wheels>
  </SheetFrame>
)
