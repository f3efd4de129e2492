import type { ReactNode } from 'react'
import { AvatarView } from '@/design/avatar/AvatarView'
import { Button } from '@/design/button/Button'
import { imTexts } from '@/design/strings/imTexts'
import styles from './ApplicationCard.module.css'

interface Props {
  nickname: string
  faceURL: string
  /** Stands below the name. */
  subtitle?: ReactNode
  /** The messages about the request. */
  children?: ReactNode
  /** The two buttons for answering. Without them, it isn't for the user to answer. */
  answers?: { onReject: () => void; onAccept: () => void }
}

/** A request on its own page. */
export function ApplicationCard({ nickname, faceURL, subtitle, children, answers }: Props) {
  return (
    <section className={styles.card}>
      <div className={styles.person}>
        <AvatarView url={faceURL} nickname={nickname} size={48} />
        <div>
          <h2>{nickname}</h2>
          {subtitle}
        </div>
      </div>
      {children}
      {answers && (
        <div className={styles.buttons}>
          <Button className={styles.reject} onClick={answers.onReject}>
            {imTexts.reject}
          </Button>
          <Button className={styles.accept} onClick={answers.onAccept}>
            {imTexts.accept}
          </Button>
        </div>
      )}
    </section>
  )
}
