import close from '@/design/pictures/close_org_white.svg'
import { nav } from '@/platform/navigation'
import picture from './activity_invitation_dividend_receive_img.svg'
import styles from './InvitationDividendReceiveDialog.module.css'

export const InvitationDividendReceiveDialog = {
  /** Answers true if the user accepts the invitation. */
  show: () =>
    nav.show<boolean>((onClose) => (
      <div className={styles.dialog}>
        <button type="button" aria-label="领取邀请分红" onClick={() => onClose(true)}>
          <img src={picture} alt="" />
        </button>
        <button type="button" aria-label="关闭" className={styles.close} onClick={() => onClose(false)}>
          <img src={close} alt="" />
        </button>
      </div>
    )),
}
