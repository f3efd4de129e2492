import { Check, UserRound } from 'lucide-react'
import { useState } from 'react'
import { Icon } from '@/design/icon/Icon'
import { nav } from '@/platform/navigation'
import { Face } from '../../participants/Face'
import type { Participant } from '../Participant'
import styles from './TransferHostDialog.module.css'

const COLORS = ['#6c5ce7', '#0984e3', '#00b894', '#fdcb6e', '#e17055']

/** Asks a host who wants to leave who is to be the next one. */
export const TransferHostDialog = {
  /** Answers the id of the next host; undefined if the user stays. */
  show: (candidates: readonly Participant[]) =>
    nav.show<string>((close) => <Dialog candidates={candidates} onClose={close} />, { dismissible: false }),
}

interface Props {
  candidates: readonly Participant[]
  onClose: (userId?: string) => void
}

function Dialog({ candidates, onClose }: Props) {
  const [chosenId, setChosenId] = useState<string>()
  return (
    <div className={styles.dialog}>
      <Icon of={UserRound} size={28} />
      <h2>指定新主持人</h2>
      <p>选择后您将退出会议</p>
      <div className={styles.people} role="radiogroup">
        {candidates.map(({ userId, displayName, avatarUrl }) => (
          // biome-ignore lint/a11y/useSemanticElements: a row with a face in it
          <button
            key={userId}
            type="button"
            role="radio"
            aria-checked={userId === chosenId}
            onClick={() => setChosenId(userId)}
          >
            <Face name={displayName} url={avatarUrl} size={40} colors={COLORS} className={styles.face} />
            <span>{displayName}</span>
            {userId === chosenId && <Icon of={Check} size={16} weight={3} className={styles.check} />}
          </button>
        ))}
      </div>
      <div className={styles.buttons}>
        <button type="button" onClick={() => onClose()}>
          取消
        </button>
        <button type="button" disabled={!chosenId} onClick={() => onClose(chosenId)}>
          确认转让
        </button>
      </div>
    </div>
  )
}
