import { GradientButton } from '@/design/button/GradientButton'
import { definePage, OpenPage } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import styles from './MapPage.module.css'

/**
 * An empty page for choosing a place, without a map or places. It exists because the operator's links still lead to it.
 */
function MapPage() {
  const page = useController(OpenPage)
  return (
    <div className={styles.page}>
      <header className={styles.bar}>
        <button type="button" onClick={() => page.close()}>
          取消
        </button>
        <GradientButton width={60} height={30} radius={6} onPress={() => page.close({})}>
          确认
        </GradientButton>
      </header>
      <div className={styles.places} />
    </div>
  )
}

export default definePage<'/common/tencent_map'>({ view: MapPage })
