/*
 * Stacks the header, the order card and the menu card of the user tab over a picture that spans
 * the width, with plain grey below it.
 */
import { definePage } from '@/platform/navigation'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { MenuCard } from './MenuCard'
import { OrderCard } from './OrderCard'
import background from './pictures/user_background.svg'
import { UserHeader } from './UserHeader'

const UserPage = () => (
  <PageFrame background={`url("${background}") top / 100% auto no-repeat #f7f8f9`} padding={[44, 10, 20, 10]}>
    <UserHeader />
    <OrderCard />
    <MenuCard />
  </PageFrame>
)

export default definePage({ view: UserPage })
