import type { HomeBanner } from '@/api/records/home/HomeBanner'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import styles from './FeaturedBanners.module.css'
import { SwipePages } from './SwipePages'

interface Props {
  banners: readonly HomeBanner[]
  onTap: (banner: HomeBanner) => void
}

/** The banners at the top of the featured tab. */
export function FeaturedBanners({ banners, onTap }: Props) {
  return (
    <div className={styles.box}>
      <SwipePages count={banners.length} className={styles.banners}>
        {(index) => {
          const banner = banners[index]!
          return (
            <button type="button" aria-label={banner.title || undefined} onClick={() => onTap(banner)}>
              <NetworkPicture src={banner.thumbnailUrl} eager className={styles.picture} />
            </button>
          )
        }}
      </SwipePages>
    </div>
  )
}
