/*
 * Opens a calendar as a screen of its own and resolves with the day that was picked. The back
 * button closes it without a value. The days on offer come from the logic's `availableDates`,
 * which the page observes while it is open.
 */
import { observer } from 'mobx-react-lite'
import { DayCalendar } from '@/im_common/calendar/DayCalendar'
import { nav } from '@/platform/navigation'
import { BackButton } from '@/x_app_design/bar/BackButton'
import { XCustomAppBar } from '@/x_app_design/bar/XCustomAppBar'
import type { ChatEssenceLogic } from './ChatEssenceLogic'
import styles from './chooseDay.module.css'

/** Has the user choose a day that has featured messages; undefined without a choice. */
export const chooseDay = (logic: ChatEssenceLogic): Promise<string | undefined> =>
  nav.show<string>((close) => <Page logic={logic} onSelect={close} />, { kind: 'screen' })

interface Props {
  logic: ChatEssenceLogic
  onSelect: (day?: string) => void
}

const Page = observer(function Page({ logic: { availableDates }, onSelect }: Props) {
  // Spreading makes a copy, so sorting leaves the logic's own dates as they are. The days are
  // compared as text; without any, `firstDay` is undefined.
  const [firstDay] = [...availableDates].sort()
  return (
    <div className={styles.page}>
      <XCustomAppBar title="选择日期" leading={<BackButton onPress={() => onSelect()} />} />
      <DayCalendar days={availableDates} firstDay={firstDay} onSelect={onSelect} />
    </div>
  )
})
