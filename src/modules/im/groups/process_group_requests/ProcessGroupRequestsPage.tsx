import { PageFrame } from '@/design/page/PageFrame'
import { fill } from '@/design/strings/fill'
import { imTexts } from '@/design/strings/imTexts'
import { ApplicationCard } from '@/modules/im/views/ApplicationCard'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { ProcessGroupRequestsController } from './ProcessGroupRequestsController'
import styles from './ProcessGroupRequestsPage.module.css'

function ProcessGroupRequestsPage() {
  const controller = useController(ProcessGroupRequestsController)
  const { nickname, userFaceURL, groupName, reqMsg } = controller.applicationInfo
  return (
    <PageFrame title={imTexts.newGroup} padding={[10, 0, 0, 0]}>
      <ApplicationCard
        nickname={nickname}
        faceURL={userFaceURL}
        subtitle={
          <p>
            {imTexts.applyJoin} <b className={styles.group}>{groupName}</b>
          </p>
        }
        answers={{ onReject: () => controller.reject(), onAccept: () => controller.approve() }}
      >
        {reqMsg.trim() && <p className={styles.reason}>{reqMsg}</p>}
        <p className={styles.source}>{fill(imTexts.sourceFrom, controller.sourceFrom)}</p>
      </ApplicationCard>
    </PageFrame>
  )
}

export default definePage<'/process_group_requests'>({
  bind: (args) => lazyPut(ProcessGroupRequestsController, () => new ProcessGroupRequestsController(args)),
  view: ProcessGroupRequestsPage,
})
