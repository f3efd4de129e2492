import { GradientButton } from '@/design/button/GradientButton'
import closeIcon from '@/design/pictures/close_org_white.svg'
import { nav } from '@/platform/navigation'
import styles from './MemberDialog.module.css'
import picture from './share_member.svg'

/** Offers the membership to users who aren't members. The dialog stays open below the page that it leads to. */
export const MemberDialog = {
  show: () =>
    nav.show(
      (close) => (
        <div className={styles.dialog}>
          <div className={styles.card}>
            <img src={picture} alt="开通会员，短剧全集畅看" />
            <GradientButton
              width={160}
              height={42}
              radius={21}
              className={styles.join}
              onPress={() => nav.to('/user/member_center')}
            >
              免费体验
            </GradientButton>
          </div>
          <button type="button" aria-label="关闭" onClick={() => close()}>
            <img src={closeIcon} alt="" className={styles.close} />
          </button>
        </div>
      ),
      { kind: 'sheet' },
    ),
}
