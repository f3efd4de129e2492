import { MuteOnEntryMode } from '@/api/records/meeting/NewMeeting'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { nav } from '@/platform/navigation'
import styles from './MuteOnEntryDialog.module.css'

const MODES = [
  { mode: MuteOnEntryMode.enabled, text: '开启' },
  { mode: MuteOnEntryMode.disabled, text: '关闭' },
  { mode: MuteOnEntryMode.autoWhenLarge, text: '超过6人后自动开启' },
] as const

/** Asks whether people are muted when they enter the meeting. */
export const MuteOnEntryDialog = {
  /** Answers the chosen mode; undefined if the dialog was closed without one. */
  show: (current: number, kind: 'sheet' | 'dialog') =>
    nav.show<number>(
      (close) => (
        <div className={styles[kind]}>
          <SheetFrame title="成员入会时静音" onClose={() => close()}>
            <div className={styles.modes}>
              {MODES.map(({ mode, text }) => (
                <button key={mode} type="button" aria-pressed={mode === current} onClick={() => close(mode)}>
                  {text}
                </button>
              ))}
            </div>
          </SheetFrame>
        </div>
      ),
      { kind },
    ),
}
