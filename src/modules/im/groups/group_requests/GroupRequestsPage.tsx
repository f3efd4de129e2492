/*
 * Lists requests to join groups, other people's and the user's own, one row each. The controller
 * decides the order and tells sent requests and invitations apart; the page turns this into
 * wording and hands a chosen request back to `handle`. The paged record drives loading and paging,
 * while the rows come from the computed list, which holds the same requests in display order.
 */
import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { PageFrame } from '@/design/page/PageFrame'
import { EmptyState } from '@/design/state/EmptyState'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { fill } from '@/design/strings/fill'
import { imTexts } from '@/design/strings/imTexts'
import { groupApplicationKey } from '@/modules/im/records/requests/groupApplicationKey'
import { ApplicationRow } from '@/modules/im/views/ApplicationRow'
import type { GroupApplicationInfo } from '@/platform/im_engine/records'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { GroupRequestsController } from './GroupRequestsController'
import styles from './GroupRequestsPage.module.css'

const GroupRequestsPage = observer(function GroupRequestsPage() {
  const { applications, applicationList } = useController(GroupRequestsController)
  return (
    <PageFrame
      title={imTexts.newGroupRequest}
      padding={[10, 0, 0, 0]}
      paging={applications}
      onRefresh={null}
      look="messaging"
    >
      <LoadedView of={applications} waiting={<ListSkeleton />}>
        {() =>
          applicationList.length ? (
            applicationList.map((application) => (
              <Request key={groupApplicationKey(application)} application={application} />
            ))
          ) : (
            <EmptyState type="data" />
          )
        }
      </LoadedView>
    </PageFrame>
  )
})

/**
 * The inviter's name comes from a map that MobX doesn't watch. The controller reads the names for
 * a page before it hands out that page's requests, so they are there when the rows are first
 * drawn.
 */
function Request({ application }: { application: GroupApplicationInfo }) {
  const controller = useController(GroupRequestsController)
  const { nickname, userFaceURL, groupName, handleResult } = application
  // A message of nothing but spaces becomes an empty string, and the line with the reason is then
  // left out.
  const reason = application.reqMsg.trim()
  return (
    <ApplicationRow
      nickname={nickname}
      faceURL={userFaceURL}
      isSent={controller.isSent(application)}
      handleResult={handleResult}
      onLookOver={() => controller.handle(application)}
    >
      {controller.isInvite(application) ? (
        <p className={styles.story}>
          <b>{controller.getInviterNickname(application)}</b> {imTexts.invite} <b>{nickname}</b>{' '}
          {imTexts.joinIn} <b>{groupName}</b>
        </p>
      ) : (
        <p className={styles.story}>
          {imTexts.applyJoin} <b>{groupName}</b>
        </p>
      )}
      {reason && <p>{fill(imTexts.applyReason, reason)}</p>}
    </ApplicationRow>
  )
}

export default definePage({ bind: () => lazyPut(GroupRequestsController), view: GroupRequestsPage })
