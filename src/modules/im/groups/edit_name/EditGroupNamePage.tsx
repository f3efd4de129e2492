/*
 * Draws one form for two purposes: a group's name and picture, or the user's nickname in the
 * group. The controller's isOfGroup chooses the title, the hint and whether the picture can be
 * pressed. The field and the picture read the same controller, so a name being typed also reaches
 * the AvatarView before it is saved. Length and confirmation are dealt with in the controller's
 * save.
 */
import { X } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { AvatarView } from '@/design/avatar/AvatarView'
import { AppBar } from '@/design/bar/AppBar'
import { GradientButton } from '@/design/button/GradientButton'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { imTexts } from '@/design/strings/imTexts'
import { useNameText } from '@/modules/im/choosing/create_group/useNameText'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { EditGroupNameController } from './EditGroupNameController'
import styles from './EditGroupNamePage.module.css'

const EditGroupNamePage = observer(function EditGroupNamePage() {
  const controller = useController(EditGroupNameController)
  const { isOfGroup, faceURL, name } = controller
  // Serves as the page's title and as the field's accessible label, so both name the same thing.
  const title = isOfGroup ? imTexts.groupName : '我在群里的昵称'
  return (
    <PageFrame
      appBar={<AppBar title={title} background="#fff" />}
      background="#fff"
      padding={[0, 15, 0, 15]}
      footer={<GradientButton onPress={() => controller.save()}>确定</GradientButton>}
    >
      <div className={styles.content}>
        <AvatarView
          url={faceURL}
          nickname={name}
          isGroup={isOfGroup}
          size={80}
          onPress={isOfGroup ? () => controller.selectAvatar() : undefined}
        />
        <p>{isOfGroup ? '点击头像修改群头像' : '昵称修改后，只会在此群内显示，群内成员都可以看见'}</p>
        <NameField controller={controller} label={title} />
      </div>
    </PageFrame>
  )
})

/**
 * Gets the controller from the page and passes it to useNameText, which supplies the input's
 * props. The clear button writes an empty string, not null: null would mean untouched and bring
 * the stored name back.
 */
const NameField = observer(function NameField({
  controller,
  label,
}: {
  controller: EditGroupNameController
  label: string
}) {
  const text = useNameText(controller)
  return (
    <div className={styles.field}>
      <input {...text} placeholder="请输入昵称" aria-label={label} autoFocus />
      <button type="button" aria-label="清空" onClick={() => (controller.name = '')}>
        <Icon of={X} size={10} weight={3} />
      </button>
    </div>
  )
})

/**
 * The route's arguments carry the group and the type, and the type is fixed for as long as this
 * controller lives.
 */
export default definePage<'/edit_group_name'>({
  bind: (args) => lazyPut(EditGroupNameController, () => new EditGroupNameController(args)),
  view: EditGroupNamePage,
})
