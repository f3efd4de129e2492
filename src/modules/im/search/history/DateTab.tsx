import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef } from 'react'
import { clock } from '@/platform/time/clock'
import { RefreshView } from '@/x_app_design/refresh/RefreshView'
import { type ChatHistoryLogic, dayKey } from './ChatHistoryLogic'
import styles from './DateTab.module.css'

const WEEKDAYS = ['日', '一', '二', '三', '四', '五', '六']
/** The current one and those before it. */
const MONTHS = 7

interface Props {
  logic: ChatHistoryLogic
}

/** A calendar: a tap on a day with messages leads to its newest. */
export const DateTab = observer(function DateTab({ logic }: Props) {
  const today = new Date(clock.today)
  const months = Array.from(
    { length: MONTHS },
    (_, at) => new Date(today.getFullYear(), today.getMonth() - MONTHS + 1 + at, 1),
  )
  const list = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    list.current!.scrollTop = list.current!.scrollHeight
  }, [])
  return (
    <div className={styles.tab}>
      <div className={styles.weekdays}>
        {WEEKDAYS.map((day) => (
          <span key={day}>{day}</span>
        ))}
      </div>
      <RefreshView scrollerRef={list} className={styles.months}>
        {months.map((month) => (
          <Month key={month.getTime()} logic={logic} month={month} />
        ))}
      </RefreshView>
    </div>
  )
})

const Month = observer(function Month({ logic, month }: Props & { month: Date }) {
  const [year, index] = [month.getFullYear(), month.getMonth()]
  const days = new Date(year, index + 1, 0).getDate()
  return (
    <section>
      <h2>
        {year}年{index + 1}月
      </h2>
      <div className={styles.days}>
        {Array.from({ length: days }, (_, at) => {
          const moment = new Date(year, index, at + 1).getTime()
          const newest = logic.newestOfDay.get(dayKey(moment))
          return (
            <button
              key={at}
              type="button"
              disabled={!newest}
              aria-current={moment === clock.today ? 'date' : undefined}
              style={at === 0 ? { gridColumnStart: month.getDay() + 1 } : undefined}
              onClick={() => newest && logic.locateMessage(newest)}
            >
              <span>{at + 1}</span>
            </button>
          )
        })}
      </div>
    </section>
  )
})
