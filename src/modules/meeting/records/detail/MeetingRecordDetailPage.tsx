import { Copy, Share2 } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { AppBar } from '@/design/bar/AppBar'
import { Icon } from '@/design/icon/Icon'
import { Pager } from '@/design/pager/Pager'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { TabStrip } from '@/design/tabs/TabStrip'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { formatTime } from '@/platform/time/formatTime'
import { NothingHere } from '../NothingHere'
import { MeetingRecordDetailController } from './MeetingRecordDetailController'
import styles from './MeetingRecordDetailPage.module.css'
import { MeetingVideo } from './MeetingVideo'
import { SummaryTab } from './SummaryTab'
import { TranscriptTab } from './TranscriptTab'

const TABS = ['会议纪要', '转写']

const MeetingRecordDetailPage = observer(function MeetingRecordDetailPage() {
  const detail = useController(MeetingRecordDetailController)
  const { record, recording, hasFilm } = detail
  const share = (
    <button type="button" aria-label="分享" className={styles.share} onClick={() => detail.shareMeeting()}>
      <Icon of={Share2} size={20} />
    </button>
  )
  return (
    <div className={styles.page}>
      <AppBar title="会议详情" actions={record && share} />
      {record ? (
        <>
          {hasFilm ? <MeetingVideo /> : <i className={styles.shadow} />}
          <Title />
          <Tabs />
        </>
      ) : (
        <LoadedView of={recording} waiting={<ActivityIndicator className={styles.waiting} />}>
          {() => <NothingHere>回放不存在</NothingHere>}
        </LoadedView>
      )}
    </div>
  )
})

const Title = observer(function Title() {
  const { record, attendeeCount, hasFilm } = useController(MeetingRecordDetailController)
  const { meetingName, startTime } = record!
  const facts = [
    startTime > 0 && formatTime(startTime, 'yyyy-MM-dd HH:mm'),
    attendeeCount > 0 && `共${attendeeCount}人`,
  ]
  return (
    <section className={styles.title} data-over-film={hasFilm ? '' : undefined}>
      <h2>{meetingName}</h2>
      <p>{facts.filter(Boolean).join('  |  ')}</p>
    </section>
  )
})

const Tabs = observer(function Tabs() {
  const detail = useController(MeetingRecordDetailController)
  const { tabIndex } = detail
  const select = (index: number) => {
    detail.tabIndex = index
  }
  return (
    <>
      <div className={styles.tabs}>
        <TabStrip tabs={TABS} index={tabIndex} onTap={select}>
          {(title) => title}
        </TabStrip>
        <button type="button" aria-label="复制会议纪要" onClick={() => detail.copySummary()}>
          <Icon of={Copy} size={18} />
        </button>
      </div>
      <Pager keeps count={TABS.length} index={tabIndex} onChange={select}>
        {(tab) => (tab ? <TranscriptTab /> : <SummaryTab />)}
      </Pager>
    </>
  )
})

export default definePage<'/meeting/record/detail' | '/meeting/playback'>({
  bind: (given) => lazyPut(MeetingRecordDetailController, () => new MeetingRecordDetailController(given)),
  view: MeetingRecordDetailPage,
})
