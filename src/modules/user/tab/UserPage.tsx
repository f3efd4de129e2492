import { observer } from 'mobx-react-lite'
import { UserInfoService } from '@/core/session/UserInfoService'
import { definePage } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import { XGradientButton } from '@/x_app_design/button/XGradientButton'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { logout } from '../setting/logout'
import { MenuCard } from './MenuCard'
import { OrderCard } from './OrderCard'
import background from './pictures/user_background.svg'
import { UserHeader } from './UserHeader'
import styles from './UserPage.module.css'

const BACKGROUND = `url("${background}") top / 100% auto no-repeat #f7f8f9`

const UserPage = observer(function UserPage() {
  const { isLoggedIn } = useController(UserInfoService)
  return (
    <PageFrame background={BACKGROUND} padding={[44, 10, 20, 10]}>
      <UserHeader />
      <OrderCard />
      <MenuCard />
      {isLoggedIn && (
        <XGradientButton height={45} className={styles.logout} onPress={logout}>
          退出登录
        </XGradientButton>
      )}
    </PageFrame>
  )
})

export default definePage({ view: UserPage })
