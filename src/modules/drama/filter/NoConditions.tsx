import { PageFrame } from '@/design/page/PageFrame'
import styles from './NoConditions.module.css'

/** The filter page while its dictionary isn't loaded. */
export const NoConditions = () => (
  <PageFrame title="筛选">
    <p className={styles.text}>暂无筛选条件</p>
  </PageFrame>
)
