import { NetworkPicture } from '@/core/views/NetworkPicture'
import { nav } from '@/platform/navigation'
import { CardSheet } from '@/x_app_design/dialog/CardSheet'
import styles from './BrandInfoDialog.module.css'

interface Brand {
  name: string
  description: string
  logos: readonly string[]
}

/** Who stands behind an activity. */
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
