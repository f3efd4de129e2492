import { Ellipsis } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { NewMeeting } from '@/api/records/meeting/NewMeeting'
import { LoadedView } from '@/core/views/LoadedView'
import { AppBar } from '@/design/bar/AppBar'
import { Button } from '@/design/button/Button'
import { ActionsSheet } from '@/design/dialog/ActionsSheet'
import { Cards } from '@/design/form/Cards'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { Skeleton } from '@/design/state/Skeleton'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { MeetingDetailController } from './MeetingDetailController'
import styles from './MeetingDetailPage.module.css'
import { OnlineCard } from './OnlineCard'
import { RecordingCard } from './RecordingCard'
import { SummaryCard } from './SummaryCard'
import { stateOf } from './stateOf'
import { TimeCard } from './TimeCard'

const MeetingDetailPage = observer(function MeetingDetailPage() {
  const controller = useController(MeetingDetailController)
  const { meeting, isCreator, isEnded } = controller
  return (
    <PageFrame
      appBar={
        <AppBar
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
      footer={meeting && <JoinButton meeting={meeting} />}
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

const JoinButton = observer(function JoinButton({ meeting }: { meeting: NewMeeting }) {
  const controller = useController(MeetingDetailController)
  const { joinText, isOpen } = stateOf(meeting)
  return (
    <Button
      className={styles.join}
      disabled={!isOpen}
      aria-label={joinText}
      data-needs-look
      onClick={() => controller.joinMeeting()}
    >
      {controller.isJoining ? <ActivityIndicator /> : joinText}
    </Button>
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
  bind: ({ meetingId, isInvited }) =>
    lazyPut(MeetingDetailController, () => new MeetingDetailController(meetingId, isInvited)),
  view: MeetingDetailPage,
})
