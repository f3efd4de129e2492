import { observer } from 'mobx-react-lite'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { GradientButton } from '@/design/button/GradientButton'
import { FormBottomBar } from '@/design/form/FormBottomBar'
import { useComposedText } from '@/design/form/useComposedText'
import { PageFrame } from '@/design/page/PageFrame'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { SpeakController } from './SpeakController'
import styles from './SpeakPage.module.css'

const SpeakPage = observer(function SpeakPage() {
  const speak = useController(SpeakController)
  return (
    <PageFrame title="言叙叙" padding={0}>
      <div className={styles.page}>
        <div className={styles.messages}>
          <div>
            {speak.messages.map((message, at) => (
              <p key={message.messageId ?? at} data-own={speak.isOwn(message) ? '' : undefined}>
                <NetworkPicture src={message.avatarUrl} className={styles.face} />
                <span>{message.msg}</span>
              </p>
            ))}
          </div>
        </div>
        <InputBar />
      </div>
    </PageFrame>
  )
})

const InputBar = observer(function InputBar() {
  const speak = useController(SpeakController)
  const field = useComposedText(speak.text, (text) => speak.write(text))
  return (
    <FormBottomBar className={styles.bar}>
      <input {...field} placeholder="快来说几句吧～" aria-label="快来说几句吧～" />
      <small>
        {speak.text.length}/{speak.limit}
      </small>
      {speak.text && (
        <GradientButton width={64} height={34} radius={17} onPress={() => speak.sendMessage()}>
          发送
        </GradientButton>
      )}
    </FormBottomBar>
  )
})

export default definePage({ bind: () => lazyPut(SpeakController), view: SpeakPage })
