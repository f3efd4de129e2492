import { observer } from 'mobx-react-lite'
import type { MemberRights, Privilege } from '@/api/records/user/MemberRights'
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
  const { membership } = useController(MemberCenterController)
  return (
    <PageFrame title="会员中心" background={BACKGROUND} padding={0}>
      <LoadedView of={membership} waiting={<Waiting />}>
        {(member) => (
          <>
            <Header member={member} />
            <Privileges of={member.privileges} />
          </>
        )}
      </LoadedView>
    </PageFrame>
  )
})

function Header({ member }: { member: MemberRights }) {
  const isMember = member.levelId !== ''
  const end = member.expireTime && `${member.expireTime}到期`
  return (
    <header className={styles.header}>
      <div className={styles.avatar}>
        <UserFace url={member.avatarUrl} />
      </div>
      <div>
        <h2>
          {member.nickName}
          {!isMember && <span>未开通</span>}
        </h2>
        <p>{isMember ? end : '您尚未开通会员'}</p>
      </div>
    </header>
  )
}

const Privileges = ({ of: privileges }: { of: Privilege[] }) => (
  <section className={styles.panel}>
    <h2>
      VIP<span>精选特权</span>
    </h2>
    {privileges.length > 0 && (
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
    )}
  </section>
)

const Waiting = () => (
  <>
    <div className={styles.header} role="status" aria-label="加载中">
      <Skeleton width={48} height={48} radius={24} />
      <Skeleton width={160} height={40} />
    </div>
    <section className={styles.panel}>
      <Skeleton height={150} />
    </section>
  </>
)

export default definePage({ bind: () => lazyPut(MemberCenterController), view: MemberCenterPage })
