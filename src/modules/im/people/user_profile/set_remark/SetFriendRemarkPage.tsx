import { observer } from 'mobx-react-lite'
import { useComposedText } from '@/design/form/useComposedText'
import { PageFrame } from '@/design/page/PageFrame'
import { imTexts } from '@/design/strings/imTexts'
import { TitleBar } from '@/modules/im/views/TitleBar'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { SetFriendRemarkController } from './SetFriendRemarkController'
import styles from './SetFriendRemarkPage.module.css'

const MAX_LENGTH = 16

const SetFriendRemarkPage = observer(function SetFriendRemarkPage() {
  const controller = useController(SetFriendRemarkController)
  const remark = useComposedText(
    controller.text,
    (text) => {
      controller.text = text
    },
    MAX_LENGTH,
  )
  const save = (
    <button type="button" className={styles.save} onClick={() => controller.save()}>
      {imTexts.save}
    </button>
  )
  return (
    <PageFrame
      appBar={<TitleBar title={imTexts.remark} right={save} />}
      background="#fff"
      padding={[22, 16, 0, 16]}
    >
      <input {...remark} className={styles.field} aria-label={imTexts.remark} autoFocus />
    </PageFrame>
  )
})

export default definePage<'/set_friend_remark'>({
  bind: ({ userID }) => lazyPut(SetFriendRemarkController, () => new SetFriendRemarkController(userID)),
  view: SetFriendRemarkPage,
})
