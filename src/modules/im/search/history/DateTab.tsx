import { observer } from 'mobx-react-lite'
import { DayCalendar } from '@/modules/im/views/DayCalendar'
import type { ChatHistoryController } from './ChatHistoryController'

/** A calendar. A tap on a day with messages shows the newest one of that day. */
export const DateTab = observer(function DateTab({ controller }: { controller: ChatHistoryController }) {
  const { newestOfDay } = controller
  return (
    <DayCalendar days={newestOfDay} onSelect={(day) => controller.locateMessage(newestOfDay.get(day)!)} />
  )
})
