/*
 * Draws the membership card from the session and redraws when the membership changes. Its button
 * opens the same page for members and others.
 */
import { observer } from 'mobx-react-lite'
import { LoginSession } from '@/core/session/LoginSession'
import { GradientButton } from '@/design/button/GradientButton'
import { nav } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import styles from './MemberCard.module.css'

/** Leads to the benefits of a membership. For members it also tells how long theirs lasts. */
export const MemberCard = observer(function MemberCard() {
  const { isMember, memberInfo } = useController(LoginSession)
  // False for anyone who isn't a member, which selects the general invitation below. The `!`
  // relies on `memberInfo` being there whenever `isMember` is true.
  const end = isMember && memberInfo!.expireTime
  return (
    <section className={styles.card}>
      <h2>我的会员</h2>
      <p>{end ? `${end}到期` : '解锁6大特权，随心所欲看剧'}</p>
      <GradientButton
        width={70}
        height={27}
        radius={15}
        background="#fff"
        color="var(--color-brand)"
        className={styles.button}
        onPress={() => nav.to('/user/member_center')}
      >
        查看特权
      </GradientButton>
    </section>
  )
})
