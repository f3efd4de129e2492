import type { ReactNode } from 'react'
import close from '../pictures/close_org_white.svg'
import styles from './CardSheet.module.css'

interface Props {
  children: ReactNode
  /** The style of the card. */
  className?: string
  onClose: () => void
}

/** A card that floats over its close button: `nav.show((close) => <CardSheet onClose={close}>…`. */
export const CardSheet = ({ children, className = '', onClose }: Props) => (
  <div className={styles.sheet}>
    <section className={`${styles.card} ${className}`}>{children}</section>
    <button type="button" aria-label="关闭" onClick={() => onClose()}>
      <img src={close} alt="" />
    </button>
  </div>
)
