import { PictureInPicture2 } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import { nav } from '@/platform/navigation'
import styles from './EndSheet.module.css'

export type WayOut = 'leave' | 'minimize' | 'end'

const WAYS: { way?: WayOut; label: string; tone: string }[] = [
  { way: 'leave', label: '离开会议', tone: 'plain' },
  { way: 'minimize', label: '最小化（保持连接）', tone: 'accent' },
  { way: 'end', label: '结束会议', tone: 'danger' },
  { label: '取消', tone: 'faint' },
]

/** A sheet with the ways to leave the meeting. */
export const EndSheet = {
  /**
   * Answers the chosen way; undefined if the user stays. `mayEnd`: whether they can end the meeting for all, which only
   * the host and admins may.
   */
  show: ({ mayEnd }: { mayEnd: boolean }) =>
    nav.show<WayOut>(
      (close) => (
        <div className={styles.sheet}>
          <i />
          {WAYS.filter(({ way }) => way !== 'end' || mayEnd).map(({ way, label, tone }) => (
            <button key={label} type="button" data-tone={tone} onClick={() => close(way)}>
              {way === 'minimize' && <Icon of={PictureInPicture2} size={20} />}
              {label}
            </button>
          ))}
        </div>
      ),
      { kind: 'sheet' },
    ),
}
