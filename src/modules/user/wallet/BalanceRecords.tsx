/*
 * Shows changes of the balance that the caller has already loaded, or a short notice when there
 * are none.
 */
import type { BalanceMovement } from '@/api/records/user/BalanceMovement'
import { plainAmount } from '@/core/prices/amounts'
import { LongList } from '@/design/refresh/LongList'
import { Divider } from '@/design/text/Divider'
import styles from './BalanceRecords.module.css'

/** A list of changes of the balance. */
export const BalanceRecords = ({ of: records }: { of: BalanceMovement[] }) =>
  records.length > 0 ? (
    <LongList items={records}>{(record, i) => <BalanceRecord key={i} of={record} />}</LongList>
  ) : (
    <p className={styles.none}>暂无数据</p>
  )

/**
 * The sign comes from `changeDirection` and not from the amount: 'ADD' gives "+", and any other
 * value gives "-".
 */
const BalanceRecord = ({ of: record }: { of: BalanceMovement }) => (
  <article className={styles.record}>
    <h3>{record.gainBalanceType}</h3>
    <strong>
      {record.changeDirection === 'ADD' ? '+' : '-'} {plainAmount(record.balanceValue)}
    </strong>
    <time>{record.createTime}</time>
    <Divider height={28} />
  </article>
)
