import { observer } from 'mobx-react-lite'
import { ifSignedIn } from '@/core/session/requireLogin'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { useController } from '@/platform/registry'
import styles from './PoolBanner.module.css'
import { UserController } from './UserController'

/** The banner of the dividend pool, while the operator shows one. */
export const PoolBanner = observer(function PoolBanner() {
  const pool = useController(UserController).appPoolModel.value
  // Until it is known whether there is one: what stands below would move away under the finger.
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

/** What mini-programs need comes with the first of them, not with the tabs. */
async function open(appId: string) {
  const { applets } = await import('@/core/applets/applets')
  await applets.reopenApplet(appId)
}
