import { observer } from 'mobx-react-lite'
import { TitleBar } from '@/im_common/bar/TitleBar'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { useComposedText } from '@/x_app_design/form/useComposedText'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { StrRes } from '@/x_app_design/strings/StrRes'
import { SetFriendRemarkLogic } from './SetFriendRemarkLogic'
import styles from './SetFriendRemarkPage.module.css'

const MAX_LENGTH = 16

const SetFriendRemarkPage = observer(function SetFriendRemarkPage() {
  const logic = useController(SetFriendRemarkLogic)
  const remark = useComposedText(
    logic.text,
    (text) => {
      logic.text = text
    },
    MAX_LENGTH,
  )
  const save = (
    <button type="button" className={styles.save} onClick={() => logic.save()}>
      {StrRes.save}
    </button>
  )
  return (
    <PageFrame
      appBar={<TitleBar title={StrRes.remark} right={save} />}
      background="#fff"
      padding={[22, 16, 0, 16]}
    >
      <input {...remark} className={styles.field} aria-label={StrRes.remark} autoFocus />
    </PageFrame>
  )
})

export default definePage<'/set_friend_remark'>({
  bind: ({ userID }) => lazyPut(SetFriendRemarkLogic, () => new SetFriendRemarkLogic(userID)),
  view: SetFriendRemarkPage,
})
