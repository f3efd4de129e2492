import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { fill } from '@/x_app_design/strings/fill'
import { StrRes } from '@/x_app_design/strings/StrRes'
import { ApplicationCard } from '../../applications/ApplicationCard'
import { ProcessGroupRequestsLogic } from './ProcessGroupRequestsLogic'
import styles from './ProcessGroupRequestsPage.module.css'

function ProcessGroupRequestsPage() {
  const logic = useController(ProcessGroupRequestsLogic)
  const { nickname, userFaceURL, groupName, reqMsg } = logic.applicationInfo
  return (
    <PageFrame title={StrRes.newGroup} padding={[10, 0, 0, 0]}>
      <ApplicationCard
        nickname={nickname}
        faceURL={userFaceURL}
        subtitle={
          <p>
            {StrRes.applyJoin} <b className={styles.group}>{groupName}</b>
          </p>
        }
        answers={{ onReject: () => logic.reject(), onAccept: () => logic.approve() }}
      >
        {reqMsg.trim() && <p className={styles.reason}>{reqMsg}</p>}
        <p className={styles.source}>{fill(StrRes.sourceFrom, logic.sourceFrom)}</p>
      </ApplicationCard>
    </PageFrame>
  )
}

export default definePage<'/process_group_requests'>({
  bind: (args) => lazyPut(ProcessGroupRequestsLogic, () => new ProcessGroupRequestsLogic(args)),
  view: ProcessGroupRequestsPage,
})
