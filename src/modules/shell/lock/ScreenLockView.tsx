import { Delete, Fingerprint } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Icon } from '@/design/icon/Icon'
import { fill } from '@/design/strings/fill'
import { imTexts } from '@/design/strings/imTexts'
import type { ScreenLock } from './ScreenLock'
import styles from './ScreenLockView.module.css'

const DIGITS = ['1', '2', '3', '4', '5', '6', '7', '8', '9']

/** Covers the application until the right code is entered. */
export const ScreenLockView = observer(function ScreenLockView({ lock }: { lock: ScreenLock }) {
  const digit = (text: string) => (
    <button key={text} type="button" onClick={() => lock.press(text)}>
      {text}
    </button>
  )
  return (
    <div className={styles.lock}>
      <h1>{imTexts.plsEnterPassword}</h1>
      <p className={styles.errors} role="status">
        {lock.errors > 0 && fill(imTexts.lockPwdErrorHint, lock.errors)}
      </p>
      <div className={styles.dots} role="img" aria-label={`${lock.entered.length}/${lock.length}`}>
        {Array.from({ length: lock.length }, (_, at) => (
          <i key={at} data-filled={at < lock.entered.length ? '' : undefined} />
        ))}
      </div>
      <div className={styles.keys}>
        {DIGITS.map(digit)}
        {lock.hasBiometrics ? (
          <button type="button" aria-label="指纹解锁" onClick={() => lock.checkBiometrics()}>
            <Icon of={Fingerprint} size={30} />
          </button>
        ) : (
          <span />
        )}
        {digit('0')}
        <button type="button" aria-label="删除" onClick={() => lock.erase()}>
          <Icon of={Delete} size={26} />
        </button>
      </div>
    </div>
  )
})
