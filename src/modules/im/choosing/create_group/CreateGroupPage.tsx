import { Camera } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { AvatarView } from '@/design/avatar/AvatarView'
import { GradientButton } from '@/design/button/GradientButton'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { fill } from '@/design/strings/fill'
import { imTexts } from '@/design/strings/imTexts'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { CreateGroupController } from './CreateGroupController'
import styles from './CreateGroupPage.module.css'
import { useNameText } from './useNameText'

const SHOWN_MEMBERS = 8

const CreateGroupPage = observer(function CreateGroupPage() {
  const controller = useController(CreateGroupController)
  const { memberList } = controller
  return (
    <PageFrame
      title={imTexts.createGroup}
      background="var(--im-page)"
      padding={10}
      footer={
        <GradientButton onPress={() => controller.completeCreation()}>
          {imTexts.completeCreation}
        </GradientButton>
      }
    >
      <section className={styles.name}>
        <Avatar controller={controller} />
        <NameField controller={controller} />
      </section>
      <section className={styles.members}>
        <h2>
          {imTexts.groupMember}
          <span>{fill(imTexts.nPerson, memberList.length)}</span>
        </h2>
        <div className={styles.faces}>
          {memberList.slice(0, SHOWN_MEMBERS).map(({ userID, faceURL, nickname }) => (
            <div key={userID}>
              <AvatarView url={faceURL} nickname={nickname} size={48} />
              <p>{nickname}</p>
            </div>
          ))}
        </div>
      </section>
    </PageFrame>
  )
})

interface Props {
  controller: CreateGroupController
}

const Avatar = observer(function Avatar({ controller }: Props) {
  return (
    <button
      type="button"
      className={styles.avatar}
      aria-label={imTexts.avatar}
      onClick={() => controller.selectAvatar()}
    >
      {controller.faceURL ? (
        <AvatarView url={controller.faceURL} isGroup size={48} />
      ) : (
        <Icon of={Camera} size={24} />
      )}
    </button>
  )
})

const NameField = observer(function NameField({ controller }: Props) {
  const text = useNameText(controller)
  return (
    <input {...text} placeholder={imTexts.plsEnterGroupNameHint} aria-label={imTexts.groupName} autoFocus />
  )
})

export default definePage<'/create_group'>({
  bind: (args) => lazyPut(CreateGroupController, () => new CreateGroupController(args)),
  view: CreateGroupPage,
})
