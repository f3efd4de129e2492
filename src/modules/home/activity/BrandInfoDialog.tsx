import { NetworkPicture } from '@/core/views/NetworkPicture'
import { nav } from '@/platform/navigation'
import close from '@/x_app_design/pictures/close_org_white.svg'
import styles from './BrandInfoDialog.module.css'

interface Brand {
  name: string
  description: string
  logos: readonly string[]
}

/** Who stands behind an activity. */
export const BrandInfoDialog = {
  show: (brand: Brand) =>
    nav.show<void>((onClose) => <Sheet {...brand} onClose={onClose} />, { kind: 'sheet' }),
}

function Sheet({ name, description, logos: [logo], onClose }: Brand & { onClose: () => void }) {
  return (
    <div className={styles.sheet}>
      <section className={styles.card}>
        {logo && <NetworkPicture src={logo} className={styles.logo} />}
        <h2>{name}</h2>
        <p>{description}</p>
      </section>
      <button type="button" aria-label="关闭" onClick={() => onClose()}>
        <img src={close} alt="" />
      </button>
    </div>
  )
}
