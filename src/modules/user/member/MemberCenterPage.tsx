import { observer } from 'mobx-react-lite'
import type { Privilege } from '@/api/records/user/MemberRights'
import { LoginSession } from '@/core/session/LoginSession'
import { LoadedView } from '@/core/views/LoadedView'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { PageFrame } from '@/design/page/PageFrame'
import { Skeleton } from '@/design/state/Skeleton'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { UserFace } from '../views/UserFace'
import { MemberCenterController } from './MemberCenterController'
import styles from './MemberCenterPage.module.css'
import background from './member_center_background.svg'

const BACKGROUND = `url("${background}") top / 100% auto no-repeat #f5f5f7`

const MemberCenterPage = observer(function MemberCenterPage() {
  const { privileges } = useController(MemberCenterController)
  return (
    <PageFrame title="会员中心" background={BACKGROUND} padding={0}>
      <Header />
      <section className={styles.panel}>
        <h2>
          VIP<span>精选特权</span>
        </h2>
        <LoadedView of={privileges} waiting={<Waiting />}>
          {(list) => <Privileges of={list} />}
        </LoadedView>
      </section>
    </PageFrame>
  )
})

const Header = observer(function Header() {
  const { userInfo, memberInfo, isMember } = useController(LoginSession)
  const end = memberInfo?.expireTime && `${memberInfo.expireTime}到期`
  return (
    <header className={styles.header}>
      <div className={styles.avatar}>
        <UserFace url={userInfo?.avatarUrl} />
      </div>
      <div>
        <h2>
          {userInfo?.nickName}
          {!isMember && <span>未开通</span>}
        </h2>
        <p>{isMember ? end : '您尚未开通会员'}</p>
      </div>
    </header>
  )
})

const Privileges = ({ of: privileges }: { of: Privilege[] }) =>
  privileges.length > 0 && (
    <ul data-scroll-x="">
      {privileges.map(({ rightIcon, privilegeName, illustrate }, i) => (
        <li key={i}>
          <NetworkPicture src={rightIcon} ring eager className={styles.icon} />
          <div>
            <h3>{privilegeName}</h3>
            <p>{illustrate}</p>
          </div>
        </li>
      ))}
    </ul>
  )

const Waiting = () => (
  <div role="status" aria-label="加载中">
    <Skeleton height={118} />
  </div>
)

export default definePage({ bind: () => lazyPut(MemberCenterController), view: MemberCenterPage })
