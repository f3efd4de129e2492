import { observer } from 'mobx-react-lite'
import { AppBar } from '@/design/bar/AppBar'
import { useComposedText } from '@/design/form/useComposedText'
import { PageFrame } from '@/design/page/PageFrame'
import { imTexts } from '@/design/strings/imTexts'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { SendVerificationApplicationController } from './SendVerificationApplicationController'
import styles from './SendVerificationApplicationPage.module.css'

const MAX_LENGTH = 20

const SendVerificationApplicationPage = observer(function SendVerificationApplicationPage() {
  const controller = useController(SendVerificationApplicationController)
  const { isForGroup } = controller
  const message = useComposedText(
    controller.text,
    (text) => {
      controller.text = text
    },
    MAX_LENGTH,
  )
  const hint = isForGroup ? imTexts.sendEnterGroupApplication : imTexts.sendToBeFriendApplication
  const send = (
    <button type="button" className={styles.send} onClick={() => controller.send()}>
      {imTexts.send}
    </button>
  )
  return (
    <PageFrame
      appBar={
        <AppBar title={isForGroup ? imTexts.groupVerification : imTexts.friendVerification} actions={send} />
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
    lazyPut(SendVerificationApplicationController, () => new SendVerificationApplicationController(target)),
  view: SendVerificationApplicationPage,
})
