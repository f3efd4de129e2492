/*
 * Lists the two passwords and the real-name check with their present state, each as a row that
 * opens the page for changing it, and offers cancelling the account in the footer. The values come
 * from the shared LoginSession, which the binding has updated for each view of the page, so a
 * change made elsewhere appears here without a controller of its own.
 */
import { observer } from 'mobx-react-lite'
import { LoginSession } from '@/core/session/LoginSession'
import { GradientButton } from '@/design/button/GradientButton'
import { Card } from '@/design/form/Card'
import { FormRow } from '@/design/form/FormRow'
import { PageFrame } from '@/design/page/PageFrame'
import { definePage, eachView, nav, OpenPage } from '@/platform/navigation'
import { find, useController } from '@/platform/registry'
import rows from '../views/rows.module.css'

/** Empty if the server doesn't tell whether the password is set. */
const setText = (isSet: boolean | null | undefined) => (isSet ? '已设置' : isSet === false ? '未设置' : '')

const AccountSecurityPage = observer(function AccountSecurityPage() {
  const { userInfo, memberInfo } = useController(LoginSession)
  // Built in each drawing, so the values follow the session. A missing `hasPassword` leaves its
  // value empty, and only false gives '未设置'. The real-name row has no such third state: missing
  // information also reads '未认证'.
  const cards = [
    {
      title: '登陆密码',
      value: setText(userInfo?.hasPassword),
      // True changes the password for signing in, false the one for paying. Both rows lead to the
      // same page.
      open: () => nav.to('/user/modify_password', { loginPassword: true }),
    },
    {
      title: '支付密码',
      value: setText(memberInfo?.isPayPassword),
      open: () => nav.to('/user/modify_password', { loginPassword: false }),
    },
    {
      title: '实名认证',
      value: userInfo?.hasRealName ? '已实名' : '未认证',
      open: () => nav.to('/user/identity_verification'),
    },
  ]
  return (
    <PageFrame
      title="账户安全"
      padding={10}
      footer={
        <GradientButton
          radius={10}
          background="#eee"
          color="var(--color-body)"
          onPress={() => nav.to('/common/cancel_account')}
        >
          注销账号
        </GradientButton>
      }
    >
      <div className={rows.cards}>
        {cards.map(({ title, value, open }) => (
          <Card key={title}>
            <FormRow title={title} value={value} arrow onPress={open} />
          </Card>
        ))}
      </div>
    </PageFrame>
  )
})

export default definePage({
  // The user may have set a payment password on another phone. Without loading that, the next page wouldn't ask for the
  // old password.
  bind: () => eachView(find(OpenPage), () => find(LoginSession).updateRecords({ quiet: true })),
  view: AccountSecurityPage,
})
