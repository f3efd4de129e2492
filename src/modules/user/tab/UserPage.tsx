/*
 * Puts the user tab together from its header and cards, which fetch their own controllers and take
 * no properties. The page itself only binds `UserController`, reloads through it when the user
 * refreshes, and offers the two buttons for codes in the bar. Loading the module also starts
 * reading the tab's pictures ahead.
 */
import { QrCode, ScanLine } from 'lucide-react'
import { openQrScanner } from '@/core/codes/openQrScanner'
import { AppBar } from '@/design/bar/AppBar'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { readAhead } from '@/platform/screen/readAhead'
import { AgentCard } from './AgentCard'
import { DramaCard } from './DramaCard'
import { MemberCard } from './MemberCard'
import { MenuCard } from './MenuCard'
import { OrderCard } from './OrderCard'
import { PoolBanner } from './PoolBanner'
import background from './pictures/user_background.svg'
import { UserController } from './UserController'
import { UserHeader } from './UserHeader'
import styles from './UserPage.module.css'

/**
 * Fills the width at the top, keeps its proportions, and leaves the plain colour below it.
 */
const BACKGROUND = `url("${background}") top / 100% auto no-repeat #f7f8f9`

function UserPage() {
  // The same instance that `PoolBanner` looks up, so a refresh here also renews the banner.
  const user = useController(UserController)
  return (
    <PageFrame
      appBar={<AppBar leading={<span />} actions={<Codes />} />}
      background={BACKGROUND}
      padding={[0, 10, 20, 10]}
      onRefresh={() => user.load()}
    >
      <UserHeader />
      <MemberCard />
      <OrderCard />
      <AgentCard />
      <PoolBanner />
      <MenuCard />
      <DramaCard />
    </PageFrame>
  )
}

/**
 * The user's own code and the scanner, as actions of the bar. The icons have no text, so the
 * labels name the buttons for screen readers.
 */
const Codes = () => (
  <div className={styles.codes}>
    <button type="button" aria-label="我的二维码" onClick={() => nav.to('/user/qr_code')}>
      <Icon of={QrCode} size={22} />
    </button>
    <button type="button" aria-label="扫一扫" onClick={() => openQrScanner()}>
      <Icon of={ScanLine} size={22} />
    </button>
  </div>
)

/**
 * The eager glob gives the URL of each picture in the folder, including those that the cards
 * import, so a new SVG is read ahead without being listed here.
 */
const pictures = import.meta.glob<string>('./pictures/*.svg', { eager: true, import: 'default' })
// Runs once, when the module loads, and nothing waits for it.
void readAhead(Object.values(pictures))

export default definePage({ bind: () => lazyPut(UserController), view: UserPage })
