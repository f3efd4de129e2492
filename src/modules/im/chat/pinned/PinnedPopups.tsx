import { when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { GradientButton } from '@/design/button/GradientButton'
import close from '@/design/pictures/close_org_white.svg'
import { nav, OpenPage } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { ChatController } from '../ChatController'
import top from './chat_pinned_top_bk.svg'
import type { PinnedNotice } from './PinnedNotice'
import styles from './PinnedPopups.module.css'

/** Opens the text on top of a group as soon as nothing covers the chat. */
export class PinnedPopups implements Lifecycle {
  private readonly page = find(OpenPage)
  private readonly pinned = find(ChatController).pinned

  onInit() {
    this.follow().catch(() => {
      // The wait ends with an error when the chat closes.
    })
  }

  private async follow() {
    const { page, pinned } = this
    while (true) {
      await when(() => pinned.popup !== null && nav.top === page, { signal: page.signal })
      await nav.show<void>((done) => <Popup pinned={pinned} onClose={() => done()} />, { dismissible: false })
      if (!page.isClosed) pinned.dismissPinnedPopup()
    }
  }
}

/** The popup. If a newer text comes while it is open, it shows that one. */
const Popup = observer(function Popup({ pinned, onClose }: { pinned: PinnedNotice; onClose: () => void }) {
  return (
    <div className={styles.popup}>
      <img src={top} alt="" className={styles.top} />
      <section className={styles.card}>
        <h2>提示内容:</h2>
        <p>{pinned.popup?.text}</p>
        <div>
          <GradientButton radius={23} onPress={onClose}>
            我知道了
          </GradientButton>
        </div>
      </section>
      <button type="button" aria-label="关闭" onClick={onClose}>
        <img src={close} alt="" />
      </button>
    </div>
  )
})
