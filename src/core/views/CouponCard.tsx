import { ChevronDown } from 'lucide-react'
import { useState } from 'react'
import type { PriceReduction } from '@/api/records/order/PriceReduction'
import { Radio } from '@/design/form/Radio'
import { Icon } from '@/design/icon/Icon'
import { plainAmount } from '../prices/amounts'
import { validityText } from '../texts/dates'
import styles from './CouponCard.module.css'

/** In the order of the coupon page's tabs. */
export const COUPON_STATUSES = ['toUse', 'use', 'expired'] as const
type CouponStatus = (typeof COUPON_STATUSES)[number]

interface Props {
  coupon: PriceReduction
  status: CouponStatus
  /** Set on pages where coupons are chosen: the card then shows a tick instead of the coupon's rules. */
  selected?: boolean
}

export function CouponCard({ coupon, status, selected }: Props) {
  const [isOpen, setOpen] = useState(false)
  const { preferentialAmount, descForClient, name, gmtStart, gmtEnd, constraintNote } = coupon
  const amount = plainAmount(preferentialAmount)
  return (
    <article className={styles.card}>
      <div className={styles.face} data-status={status}>
        <div className={styles.worth}>
          <p className={styles.amount}>
            ¥<b style={{ '--length': amount.length }}>{amount}</b>
          </p>
          <p className={styles.condition}>{descForClient}</p>
        </div>
        <div className={styles.texts}>
          <h3>{name}</h3>
          <p>{validityText(gmtStart, gmtEnd)}</p>
          {selected === undefined && (
            <button type="button" aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
              使用规则:
              <Icon of={ChevronDown} size={12} />
            </button>
          )}
        </div>
        {selected !== undefined && <Radio selected={selected} />}
      </div>
      {isOpen && <p className={styles.rules}>{constraintNote}</p>}
    </article>
  )
}
