import { observer } from 'mobx-react-lite'
import { PageFrame } from '@/design/page/PageFrame'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { ConditionRows } from '../filter/ConditionRows'
import { DramaFilterController } from '../filter/DramaFilterController'
import { FilteredDramas } from '../filter/FilteredDramas'
import { NoConditions } from '../filter/NoConditions'
import { DramaNewReleasesController } from './DramaNewReleasesController'
import styles from './DramaNewReleasesPage.module.css'

const DramaNewReleasesPage = observer(function DramaNewReleasesPage() {
  const { sections, dramas } = useController(DramaFilterController)
  if (!sections.length) return <NoConditions />
  return (
    <PageFrame title="筛选" padding={0} paging={dramas}>
      <ConditionRows />
      <FilteredDramas badge={({ tagName }) => tagName && <span className={styles.badge}>上新</span>} />
    </PageFrame>
  )
})

export default definePage({
  bind: () => lazyPut(DramaFilterController, () => new DramaNewReleasesController()),
  view: DramaNewReleasesPage,
})
