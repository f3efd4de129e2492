import type { ReactNode } from 'react'
import { AvatarView } from '@/design/avatar/AvatarView'
import { Button } from '@/design/button/Button'
import { StrRes } from '@/design/strings/StrRes'
import styles from './ApplicationCard.module.css'

interface Props {
  nickname: string
  faceURL: string
  /** Under the name. */
  subtitle?: ReactNode
  /** What has been written about it. */
  children?: ReactNode
  /** The two ways to answer; without them it is for others to do. */
  answers?: { onReject: () => void; onAccept: () => void }
}

/** One request on a page of its own. */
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
            {StrRes.reject}
          </Button>
          <Button className={styles.accept} onClick={answers.onAccept}>
            {StrRes.accept}
          </Button>
        </div>
      )}
    </section>
  )
}
