import { ChevronRight } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { AvatarView } from '@/design/avatar/AvatarView'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { imTexts } from '@/design/strings/imTexts'
import { STILL_NOTIFY_SWITCHES } from '@/modules/im/records/conversations/StillNotifyConfig'
import type { GroupMembersInfo } from '@/platform/im_engine/records'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { SwitchRow } from '../views/SetupRow'
import { RemoveConfirmDialog } from './RemoveConfirmDialog'
import { StillNotifyController } from './StillNotifyController'
import styles from './StillNotifyPage.module.css'

const StillNotifyPage = observer(function StillNotifyPage() {
  const controller = useController(StillNotifyController)
  const { config } = controller
  return (
    <PageFrame title="以下消息仍通知" padding={[4, 10, 20, 10]}>
      <section className={styles.block}>
        <button type="button" className={styles.add} onClick={() => controller.addMembers()}>
          <span>添加成员</span>
          <small>关注的群成员在群里发消息仍会通知你，最多关注4个群成员</small>
          <Icon of={ChevronRight} size={20} weight={1.5} />
        </button>
        {config.members.map((member) => (
          <Member key={member.userID} member={member} controller={controller} />
        ))}
      </section>
      <section className={styles.block}>
        {STILL_NOTIFY_SWITCHES.map(({ key, label }) => (
          <SwitchRow key={key} title={label} on={config[key]} onChange={(on) => controller.set(key, on)} />
        ))}
      </section>
    </PageFrame>
  )
})

function Member({ member, controller }: { member: GroupMembersInfo; controller: StillNotifyController }) {
  const askAndRemove = async () => {
    if (await RemoveConfirmDialog.show()) await controller.removeMember(member)
  }
  return (
    <div className={styles.member}>
      <AvatarView url={member.faceURL} nickname={member.nickname} size={40} />
      <span>{member.nickname}</span>
      <button type="button" onClick={askAndRemove}>
        {imTexts.remove}
      </button>
    </div>
  )
}

export default definePage<'/group_still_notify'>({
  bind: (args) => lazyPut(StillNotifyController, () => new StillNotifyController(args)),
  view: StillNotifyPage,
})
