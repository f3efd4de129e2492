/*
 * Lists the conditions for closing an account above a button that applies for it. The page checks
 * none of them: the button calls `closeAccount`, which asks for confirmation and leaves the
 * decision to the server. A refusal therefore comes after the dialog, not before it.
 */
import { GradientButton } from '@/design/button/GradientButton'
import { Card } from '@/design/form/Card'
import { PageFrame } from '@/design/page/PageFrame'
import background from '@/design/pictures/user_top_background.svg'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { CancelAccountController } from './CancelAccountController'
import styles from './CancelAccountPage.module.css'

/**
 * Shown as they stand, with the numbers as part of the text. Each string is also the React key of
 * its paragraph, so no two may be the same.
 */
const CONDITIONS = [
  '1、注销需先行通过账号安全验证',
  '2、账号财产已结清，交易已完成',
  '3、账号授权、绑定已解除',
  '4、账号无任何纠纷，包括但不限于投诉或举报，服务均已完成或已自愿放弃',
]

function CancelAccountPage() {
  const controller = useController(CancelAccountController)
  return (
    <PageFrame
      title="申请账户注销"
      padding={15}
      background={`url("${background}") top / 100% auto no-repeat var(--color-page)`}
      footer={
        <GradientButton height={45} onPress={() => controller.closeAccount()}>
          提交申请
        </GradientButton>
      }
    >
      <p className={styles.intro}>为保证你的账号安全，在你提交的注销申请生效 前，需同时满足以下条件：</p>
      <Card gap={12} className={styles.conditions}>
        {CONDITIONS.map((condition) => (
          <p key={condition}>{condition}</p>
        ))}
      </Card>
    </PageFrame>
  )
}

export default definePage<'/common/cancel_account'>({
  // Registers the controller that `useController` looks up in the view.
  bind: () => lazyPut(CancelAccountController),
  view: CancelAccountPage,
})
