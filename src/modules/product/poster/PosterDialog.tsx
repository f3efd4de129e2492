import { useRef } from 'react'
import type { ProductDetails } from '@/api/records/shop/ProductDetails'
import type { UserInfo } from '@/api/records/UserInfo'
import { plainAmount } from '@/core/prices/amounts'
import { Poster } from '@/core/sharing/Poster'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { GradientButton } from '@/design/button/GradientButton'
import { QrCode } from '@/design/QrCode'
import { nav } from '@/platform/navigation'
import { settings } from '@/settings'
import styles from './PosterDialog.module.css'

interface Props {
  user: UserInfo
  product: ProductDetails
}

/** Shows a picture that recommends a product. Its QR code leads others to the application. */
export const PosterDialog = {
  show: (user: UserInfo, product: ProductDetails) =>
    nav.show((close) => <ProductPoster user={user} product={product} onClose={() => close()} />, {
      kind: 'cover',
    }),
}

function ProductPoster({ user, product, onClose }: Props & { onClose: () => void }) {
  const card = useRef<HTMLDivElement>(null)
  return (
    <div
      className={styles.cover}
      onClick={({ target }) => {
        if (!(target as Element).closest('button')) onClose()
      }}
    >
      <div ref={card} className={styles.card}>
        <header>
          <NetworkPicture src={user.avatarUrl} className={styles.avatar} />
          <div>
            <h2>{user.nickName}</h2>
            推荐一个好物给你
          </div>
        </header>
        <NetworkPicture src={product.albumPics[0]} className={styles.picture} />
        <footer>
          <p>{product.name}</p>
          <div>
            <b>¥{plainAmount(product.minPrice)}</b>
            <QrCode text={`${settings.webUrl}/app/login?code=${user.referralCode ?? ''}`} />
          </div>
        </footer>
      </div>
      <GradientButton
        width={200}
        onPress={async () => {
          const picture = await Poster.draw(card.current!)
          if (picture) Poster.share(picture)
          onClose()
        }}
      >
        保存并分享图片
      </GradientButton>
    </div>
  )
}
