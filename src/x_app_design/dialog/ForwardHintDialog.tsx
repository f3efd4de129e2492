import { nav } from '@/platform/navigation'
import { StrRes } from '@/x_app_design/strings/StrRes'
import { AvatarView } from '../avatar/AvatarView'
import styles from './ForwardHintDialog.module.css'

interface Options {
  /** What is about to be sent, on one line. */
  summary: string
  /** The people, groups or chats that were picked. */
  targets: { nickname: string; faceURL: string }[]
}

/** Asks before something is sent to others. */
export const ForwardHintDialog = {
  /** True when confirmed. */
  show: (options: Options): Promise<true | undefined> =>
    nav.show<true>((close) => <Dialog {...options} onClose={close} />, { dismissible: true }),
}

function Dialog({ summary, targets, onClose }: Options & { onClose: (confirmed?: true) => void }) {
  const isOne = targets.length === 1
  return (
    <div className={styles.dialog}>
      <h2>{isOne ? StrRes.sentTo : StrRes.sentSeparatelyTo}</h2>
      <ul className={isOne ? styles.one : styles.many}>
        {targets.map(({ nickname, faceURL }, at) => (
          <li key={at}>
            <AvatarView url={faceURL} nickname={nickname} />
            <span className={styles.name}>{nickname}</span>
          </li>
        ))}
      </ul>
      <p>{summary}</p>
      <footer>
        <button type="button" onClick={() => onClose()}>
          {StrRes.cancel}
        </button>
        <button type="button" className={styles.confirm} onClick={() => onClose(true)}>
          {StrRes.determine}
        </button>
      </footer>
    </div>
  )
}
