import { observer } from 'mobx-react-lite'
import { MopManager } from '@/core/common/MopManager'
import { ifSignedIn } from '@/core/session/ifSignedIn'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { useController } from '@/platform/registry'
import styles from './PoolBanner.module.css'
import { UserController } from './UserController'

/** The banner of the dividend pool, while the operator shows one. */
export const PoolBanner = observer(function PoolBanner() {
  const pool = useController(UserController).appPoolModel.value
  if (!pool?.displayEnabled) return null
  return (
    <button
      type="button"
      aria-label="分红池"
      className={styles.banner}
      onClick={() => ifSignedIn(() => MopManager.reopenApplet(pool.appId))}
    >
      <NetworkPicture src={pool.bannerURL} className={styles.picture} />
    </button>
  )
})
