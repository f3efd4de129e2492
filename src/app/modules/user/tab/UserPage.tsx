import { observer } from 'mobx-react-lite'
import { Apis } from '@/app/api/Apis'
import { UserInfoService } from '@/app/core/session/UserInfoService'
import { definePage, nav } from '@/platform/navigation'
import { find, useController } from '@/platform/registry'
import { XGradientButton } from '@/x_app_design/button/XGradientButton'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { XDefaultWidget } from '@/x_app_design/state/XDefaultWidget'
import { OrderCard } from './OrderCard'
import background from './pictures/user_background.svg'
import { UserHeader } from './UserHeader'

const UserPage = observer(function UserPage() {
  const { isLoggedIn } = useController(UserInfoService)
  return (
    <PageFrame
      background={`url("${background}") top / 100% auto no-repeat #f7f8f9`}
      padding={[44, 10, 20, 10]}
    >
      <UserHeader />
      <OrderCard />
      <XDefaultWidget type="content" height={300} />
      {isLoggedIn && (
        <XGradientButton height={45} onPress={logout}>
          退出登录
        </XGradientButton>
      )}
    </PageFrame>
  )
})

/** Signs out on the server, then on the device; nothing of the old session stays open. */
async function logout() {
  await Apis.userLoginLogout()
  await find(UserInfoService).clearLoginInfo()
  void nav.offAll('/')
}

export default definePage({ view: UserPage })
