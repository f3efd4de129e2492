import { observer } from 'mobx-react-lite'
import { DayCalendar } from '@/im_common/calendar/DayCalendar'
import type { ChatHistoryLogic } from './ChatHistoryLogic'

/** A tap on a day with messages leads to its newest. */
export const DateTab = observer(function DateTab({ logic }: { logic: ChatHistoryLogic }) {
  const { newestOfDay } = logic
  return <DayCalendar days={newestOfDay} onSelect={(day) => logic.locateMessage(newestOfDay.get(day)!)} />
})
