/*
 * Lets the user write the words that go with a request to become a friend or to join a group. One
 * page serves both: `isForGroup` picks the title and the hint, and the route's target is handed to
 * the logic. The text is kept in the logic and not in the view, which is why `send` is called
 * without it.
 */
import { observer } from 'mobx-react-lite'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { XCustomAppBar } from '@/x_app_design/bar/XCustomAppBar'
import { useComposedText } from '@/x_app_design/form/useComposedText'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { StrRes } from '@/x_app_design/strings/StrRes'
import { SendVerificationApplicationLogic } from './SendVerificationApplicationLogic'
import styles from './SendVerificationApplicationPage.module.css'

/**
 * The limit given to the text hook; the textarea has no `maxLength` written here.
 */
const MAX_LENGTH = 20

const SendVerificationApplicationPage = observer(function SendVerificationApplicationPage() {
  const logic = useController(SendVerificationApplicationLogic)
  const { isForGroup } = logic
  // The hook gets the current text, a way to store a new one and the limit, and answers with the
  // props that are spread onto the textarea.
  const message = useComposedText(
    logic.text,
    (text) => {
      logic.text = text
    },
    MAX_LENGTH,
  )
  // Used twice: as the visible line above the field, and as the field's accessible name, since
  // there is no label element.
  const hint = isForGroup ? StrRes.sendEnterGroupApplication : StrRes.sendToBeFriendApplication
  const send = (
    <button type="button" className={styles.send} onClick={() => logic.send()}>
      {StrRes.send}
    </button>
  )
  return (
    <PageFrame
      appBar={
        <XCustomAppBar
          title={isForGroup ? StrRes.groupVerification : StrRes.friendVerification}
          actions={send}
        />
      }
      padding={0}
    >
      <p className={styles.hint}>{hint}</p>
      <textarea {...message} className={styles.field} aria-label={hint} autoFocus />
    </PageFrame>
  )
})

export default definePage<'/send_verification_application'>({
  bind: (target) =>
    lazyPut(SendVerificationApplicationLogic, () => new SendVerificationApplicationLogic(target)),
  view: SendVerificationApplicationPage,
})
