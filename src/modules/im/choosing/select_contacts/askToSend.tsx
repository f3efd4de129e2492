import type { SelectedContact } from '@/core/messaging/SelectContacts'
import { AvatarView } from '@/design/avatar/AvatarView'
import { imTexts } from '@/design/strings/imTexts'
import { nav } from '@/platform/navigation'
import styles from './askToSend.module.css'

interface Options {
  /** What is sent, on one line. */
  summary: string
  targets: readonly Pick<SelectedContact, 'nickname' | 'faceURL' | 'isGroup'>[]
}

/** Asks before something is sent to the chosen people and groups. Answers true if it may be. */
export const askToSend = (options: Options): Promise<true | undefined> =>
  nav.show<true>((close) => <SendingQuestion {...options} onClose={close} />, { dismissible: true })

function SendingQuestion({ summary, targets, onClose }: Options & { onClose: (isSure?: true) => void }) {
  const isOne = targets.length === 1
  return (
    <div className={styles.dialog}>
      <h2>{isOne ? imTexts.sentTo : imTexts.sentSeparatelyTo}</h2>
      <ul className={isOne ? styles.one : styles.many}>
        {targets.map(({ nickname, faceURL, isGroup }, at) => (
          <li key={at}>
            <AvatarView url={faceURL} nickname={nickname} isGroup={isGroup} />
            <span className={styles.name}>{nickname}</span>
          </li>
        ))}
      </ul>
      <p>{summary}</p>
      <footer>
        <button type="button" onClick={() => onClose()}>
          {imTexts.cancel}
        </button>
        <button type="button" className={styles.confirm} onClick={() => onClose(true)}>
          {imTexts.determine}
        </button>
      </footer>
    </div>
  )
}
