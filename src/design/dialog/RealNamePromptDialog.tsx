/*
 * Opens a dialog through nav.show and turns its outcome into a plain boolean: true for 去认证, false
 * for 取消. It doesn't start the verification, which is left to the caller.
 */
import { nav } from '@/platform/navigation'
import { Divider } from '../text/Divider'
import { VerticalDivider } from '../text/VerticalDivider'
import styles from './RealNamePromptDialog.module.css'

/** Asks the user to verify their real name. */
export const RealNamePromptDialog = {
  /** Answers whether they want to do it now. */
  async show(): Promise<boolean> {
    const goes = await nav.show<boolean>((close) => <Dialog onClose={close} />, { dismissible: false })
    // A dialog can also close without an answer, as undefined; comparing with true makes that
    // count as a no.
    return goes === true
  },
}

function Dialog({ onClose }: { onClose: (goes: boolean) => void }) {
  return (
    <div className={styles.dialog}>
      <h2>实名认证提示</h2>
      <p>为了保障您的交易安全和合法权益，使用本服务前需完成实名认证。</p>
      <Divider />
      <div className={styles.buttons}>
        <button type="button" onClick={() => onClose(false)}>
          取消
        </button>
        <VerticalDivider />
        <button type="button" className={styles.confirm} onClick={() => onClose(true)}>
          去认证
        </button>
      </div>
    </div>
  )
}
