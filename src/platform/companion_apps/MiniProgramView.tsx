/*
 * Draws a mini-program's page in a frame under a bar, and stands between that page and the
 * container. A message that introduces the mini-program stays here and fills the bar; the others
 * go on to `onMessage`. The menu's choice comes back as the result of `nav.show` and leads to
 * `onForward` or to a fresh frame.
 */
import { useState } from 'react'
import { nav } from '../navigation'
import { type AppletInfo, appletIn } from './AppletInfo'
import { CompanionFrame, type Props as FrameProps } from './CompanionFrame'
import styles from './MiniProgramView.module.css'

interface Props {
  address: string
  /**
   * The address of the store that has published the mini-program. Only pages of this address are told who the user
   * is.
   */
  store: string
  onMessage: FrameProps['onMessage']
  onForward: (applet: AppletInfo) => void
  onClose: () => void
}

/** A mini-program under the container's bar with its title and capsule. */
export function MiniProgramView({ address, store, onMessage, onForward, onClose }: Props) {
  // Undefined until the page has introduced itself; the bar has no title until then. A restart
  // keeps the old introduction until the next one arrives.
  const [applet, setApplet] = useState<AppletInfo>()
  // Used as the frame's `key`: going from 0 to 1 makes React discard the iframe and build another,
  // which loads the same address from the beginning.
  const [starts, setStarts] = useState(0)
  const openMenu = async () => {
    const choice = await nav.show<'forward' | 'restart'>((close) => <Menu onClose={close} />, {
      kind: 'sheet',
    })
    // Before the introduction there is nothing to pass on, so this choice then does nothing.
    if (choice === 'forward' && applet) onForward(applet)
    if (choice === 'restart') setStarts(starts + 1)
  }
  return (
    <div className={styles.applet}>
      <header>
        <h1>{applet?.appTitle}</h1>
        <div className={styles.capsule}>
          <button type="button" aria-label="更多" onClick={openMenu}>
            <svg viewBox="0 0 24 24" aria-hidden="true">
              <circle cx="5" cy="12" r="2" />
              <circle cx="12" cy="12" r="3" />
              <circle cx="19" cy="12" r="2" />
            </svg>
          </button>
          <button type="button" aria-label="关闭小程序" onClick={onClose}>
            <svg viewBox="0 0 24 24" aria-hidden="true">
              <circle cx="12" cy="12" r="8" fill="none" stroke="currentColor" strokeWidth="2.4" />
              <circle cx="12" cy="12" r="3" />
            </svg>
          </button>
        </div>
      </header>
      <CompanionFrame
        key={starts}
        address={address}
        folder={store}
        title={applet?.appTitle ?? '小程序'}
        onMessage={(message, answer) => {
          const introduced = appletIn(message)
          if (introduced) setApplet(introduced)
          else onMessage(message, answer)
        }}
      />
    </div>
  )
}

/**
 * Cancelling closes the sheet without a choice, so neither branch of `openMenu` runs.
 */
const Menu = ({ onClose }: { onClose: (choice?: 'forward' | 'restart') => void }) => (
  <div className={styles.menu}>
    <button type="button" onClick={() => onClose('forward')}>
      转发
    </button>
    <button type="button" onClick={() => onClose('restart')}>
      重新进入小程序
    </button>
    <button type="button" onClick={() => onClose()}>
      取消
    </button>
  </div>
)
