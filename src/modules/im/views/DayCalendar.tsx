import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef } from 'react'
import { RefreshView } from '@/design/refresh/RefreshView'
import { dayKey } from '@/modules/im/messages/time/dayKey'
import { clock } from '@/platform/time/clock'
import styles from './DayCalendar.module.css'
import { monthsUntil } from './monthsUntil'

const WEEKDAYS = ['日', '一', '二', '三', '四', '五', '六']

interface Props {
  /** The days that can be chosen, by their `dayKey`. */
  days: { has(day: string): boolean }
  /** The calendar begins with the month of this day. Without it, it begins half a year ago. */
  firstDay?: string
  onSelect: (day: string) => void
}

/** A calendar with all months until today, one below the other. */
export const DayCalendar = observer(function DayCalendar({ days, firstDay, onSelect }: Props) {
  const months = monthsUntil(clock.today, firstDay)
  const list = useRef<HTMLDivElement>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: earlier months may come in above
  useLayoutEffect(() => {
    list.current!.scrollTop = list.current!.scrollHeight
  }, [months.length])
  return (
    <div className={styles.calendar}>
      <div className={styles.weekdays}>
        {WEEKDAYS.map((day) => (
          <span key={day}>{day}</span>
        ))}
      </div>
      <RefreshView scrollerRef={list} className={styles.months}>
        {months.map((month) => (
          <Month key={month.getTime()} month={month} days={days} onSelect={onSelect} />
        ))}
      </RefreshView>
    </div>
  )
})

const Month = observer(function Month({ month, days, onSelect }: Props & { month: Date }) {
  const [year, index] = [month.getFullYear(), month.getMonth()]
  const length = new Date(year, index + 1, 0).getDate()
  return (
    <section>
      <h2>
        {year}年{index + 1}月
      </h2>
      <div className={styles.days}>
        {Array.from({ length }, (_, at) => {
          const moment = new Date(year, index, at + 1).getTime()
          const day = dayKey(moment)
          return (
            <button
              key={at}
              type="button"
              disabled={!days.has(day)}
              aria-current={moment === clock.today ? 'date' : undefined}
              style={at === 0 ? { gridColumnStart: month.getDay() + 1 } : undefined}
              onClick={() => onSelect(day)}
            >
              <span>{at + 1}</span>
            </button>
          )
        })}
      </div>
    </section>
  )
})
