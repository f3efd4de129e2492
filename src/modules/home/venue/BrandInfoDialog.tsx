import { NetworkPicture } from '@/core/views/NetworkPicture'
import { CardSheet } from '@/design/dialog/CardSheet'
import { nav } from '@/platform/navigation'
import styles from './BrandInfoDialog.module.css'

interface Brand {
  name: string
  description: string
  logos: readonly string[]
}

/** Tells about the brand behind a venue. */
export const BrandInfoDialog = {
  show: ({ name, description, logos: [logo] }: Brand) =>
    nav.show<void>(
      (close) => (
        <CardSheet className={styles.card} onClose={close}>
          {logo && <NetworkPicture src={logo} className={styles.logo} />}
          <h2>{name}</h2>
          <p>{description}</p>
        </CardSheet>
      ),
      { kind: 'sheet' },
    ),
}
