import { AudioLines, X } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import { GrowingField } from '@/design/form/GrowingField'
import { Icon } from '@/design/icon/Icon'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { imTexts } from '@/design/strings/imTexts'
import { nav } from '@/platform/navigation'
import { RecognisedText } from './RecognisedText'
import styles from './showVoiceText.module.css'

type Answer = 'voice' | { text: string }

/**
 * Shows the text of a recording, for the user to correct. Answers the text to send, or 'voice' to send the recording
 * itself; undefined to send nothing.
 */
export const showVoiceText = (recognised: Promise<string>): Promise<Answer | undefined> =>
  nav.show<Answer>((close) => <VoiceTextDialog recognised={recognised} close={close} />, { kind: 'cover' })

interface Props {
  recognised: Promise<string>
  close: (answer?: Answer) => void
}

const VoiceTextDialog = observer(function VoiceTextDialog({ recognised, close }: Props) {
  const [result] = useState(() => new RecognisedText(recognised))
  const text = result.text.trim()
  return (
    <div className={styles.screen}>
      <div className={styles.middle}>
        <div className={styles.bubble} data-phase={text ? 'filled' : result.phase}>
          <Content result={result} />
        </div>
        {text && <p>轻触气泡可以修改文字</p>}
      </div>
      <div className={styles.buttons}>
        <RoundButton label={imTexts.cancel} onClick={() => close()}>
          <Icon of={X} />
        </RoundButton>
        <RoundButton label="发送原语音" onClick={() => close('voice')}>
          <Icon of={AudioLines} />
        </RoundButton>
        <button type="button" className={styles.send} disabled={!text} onClick={() => close({ text })}>
          {imTexts.send}
        </button>
      </div>
    </div>
  )
})

const Content = observer(function Content({ result }: { result: RecognisedText }) {
  if (result.phase === 'failed') return '转文字失败'
  if (result.phase === 'loading')
    return (
      <>
        <ActivityIndicator />
        正在转文字…
      </>
    )
  return (
    <GrowingField
      text={result.text}
      className={styles.text}
      rows={1}
      aria-label="识别的文字"
      placeholder="未识别到文字"
      defaultValue={result.text}
      onInput={({ currentTarget }) => {
        result.text = currentTarget.value
      }}
    />
  )
})

interface RoundButtonProps {
  label: string
  onClick: () => void
  children: ReactNode
}

const RoundButton = ({ label, onClick, children }: RoundButtonProps) => (
  <button type="button" className={styles.round} onClick={onClick}>
    <span>{children}</span>
    {label}
  </button>
)
