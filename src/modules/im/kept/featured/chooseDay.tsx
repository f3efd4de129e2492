import { observer } from 'mobx-react-lite'
import { AppBar } from '@/design/bar/AppBar'
import { BackButton } from '@/design/bar/BackButton'
import { DayCalendar } from '@/modules/im/views/DayCalendar'
import { nav } from '@/platform/navigation'
import styles from './chooseDay.module.css'
import type { FeaturedMessagesController } from './FeaturedMessagesController'

/** Lets the user choose a day with featured messages; undefined if they choose none. */
export const chooseDay = (controller: FeaturedMessagesController): Promise<string | undefined> =>
  nav.show<string>((close) => <Page controller={controller} onSelect={close} />, { kind: 'screen' })

interface Props {
  controller: FeaturedMessagesController
  onSelect: (day?: string) => void
}

const Page = observer(function Page({ controller: { availableDates }, onSelect }: Props) {
  const [firstDay] = [...availableDates].sort()
  return (
    <div className={styles.page}>
      <AppBar title="选择日期" leading={<BackButton onPress={() => onSelect()} />} />
      <DayCalendar days={availableDates} firstDay={firstDay} onSelect={onSelect} />
    </div>
  )
})
