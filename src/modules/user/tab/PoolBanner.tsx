import { observer } from 'mobx-react-lite'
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
      onClick={() => ifSignedIn(() => open(pool.appId))}
    >
      <NetworkPicture src={pool.bannerURL} className={styles.picture} />
    </button>
  )
})

/** Loads the code for mini-programs only at the first tap, since the tabs don't need it. */
async function open(appId: string) {
  const { applets } = await import('@/core/applets/applets')
  await applets.reopen(appId)
}
