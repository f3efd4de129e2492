import { observer } from 'mobx-react-lite'
import { loadApplets } from '@/core/applets/loadApplets'
import { ifSignedIn } from '@/core/session/requireLogin'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { useController } from '@/platform/registry'
import styles from './PoolBanner.module.css'
import { UserController } from './UserController'

/** The banner of the dividend pool, while the operator shows one. */
export const PoolBanner = observer(function PoolBanner() {
  const pool = useController(UserController).pool.value
  // Keeps the place free until it is known whether there is a banner. Otherwise the rows below would move while the
  // user taps them.
  if (!pool) return <div className={`${styles.banner} ${styles.picture}`} />
  if (!pool.displayEnabled) return null
  return (
    <button
      type="button"
      aria-label="分红池"
      className={styles.banner}
      onClick={() => ifSignedIn(async () => (await loadApplets())?.reopen(pool.appId))}
    >
      <NetworkPicture src={pool.bannerURL} className={styles.picture} />
    </button>
  )
})
