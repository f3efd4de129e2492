import { Ellipsis } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { MeetingStatus } from '@/api/records/meeting/CreateMeetingParam'
import { LoadedView } from '@/core/views/LoadedView'
import { Button } from '@/im_common/buttons/Button'
import { ActionsSheet } from '@/im_common/sheets/ActionsSheet'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { XCustomAppBar } from '@/x_app_design/bar/XCustomAppBar'
import { Cards } from '@/x_app_design/form/Cards'
import { Icon } from '@/x_app_design/icon/Icon'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { Skeleton } from '@/x_app_design/state/Skeleton'
import { MeetingDetailController } from './MeetingDetailController'
import styles from './MeetingDetailPage.module.css'
import { OnlineCard } from './OnlineCard'
import { RecordingCard } from './RecordingCard'
import { SummaryCard } from './SummaryCard'
import { TimeCard } from './TimeCard'

/** What the way in says; all but the first two are closed. */
const JOIN_TEXTS: Record<number, string> = {
  [MeetingStatus.notStarted]: '等待开始',
  [MeetingStatus.running]: '进入会议',
  [MeetingStatus.ended]: '会议已结束',
  [MeetingStatus.cancelled]: '会议已取消',
  [MeetingStatus.expired]: '会议已过期',
}

const MeetingDetailPage = observer(function MeetingDetailPage() {
  const controller = useController(MeetingDetailController)
  const { meeting, isCreator, isEnded } = controller
  const status = meeting?.meetingStatus
  const isOpen = status === MeetingStatus.notStarted || status === MeetingStatus.running
  return (
    <PageFrame
      appBar={
        <XCustomAppBar
          title={meeting?.meetingName ?? ''}
          background="#fff"
          actions={
            isCreator && (
              <button
                type="button"
                aria-label="设置"
                className={styles.more}
                onClick={() => showMoreOptions(controller)}
              >
                <Icon of={Ellipsis} size={22} />
              </button>
            )
          }
        />
      }
      padding={15}
      onRefresh={() => controller.refresh()}
      footer={
        meeting && (
          <Button className={styles.join} disabled={!isOpen} onClick={() => controller.joinMeeting()}>
            {JOIN_TEXTS[meeting.meetingStatus] ?? '会议已过期'}
          </Button>
        )
      }
    >
      <LoadedView of={controller.record} waiting={<Skeleton height={190} radius={12} />}>
        {(meeting) => (
          <Cards>
            <TimeCard meeting={meeting} onCopy={() => controller.copyMeetingId()} />
            <OnlineCard people={meeting.onlineUsers} />
            {isEnded && <RecordingCard />}
            {isEnded && <SummaryCard />}
          </Cards>
        )}
      </LoadedView>
    </PageFrame>
  )
})

async function showMoreOptions(controller: MeetingDetailController) {
  const act = await ActionsSheet.show({
    title: '设置',
    actions: [
      { label: '修改会议信息', value: () => controller.editMeeting() },
      { label: '取消会议', value: () => controller.cancelMeeting(), color: '#ff4d4d' },
    ],
  })
  await act?.()
}

export default definePage<'/meeting/detail'>({
  bind: ({ meetingId }) => lazyPut(MeetingDetailController, () => new MeetingDetailController(meetingId)),
  view: MeetingDetailPage,
})
