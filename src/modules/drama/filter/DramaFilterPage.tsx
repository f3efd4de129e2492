import { observer } from 'mobx-react-lite'
import { AppBar } from '@/design/bar/AppBar'
import { PageFrame } from '@/design/page/PageFrame'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { DramaBadge } from '../catalogue/DramaBadge'
import { ConditionRows } from './ConditionRows'
import { DramaFilterController } from './DramaFilterController'
import styles from './DramaFilterPage.module.css'
import { FilteredDramas } from './FilteredDramas'
import { NoConditions } from './NoConditions'

const DramaFilterPage = observer(function DramaFilterPage() {
  const { sections, dramas } = useController(DramaFilterController)
  if (!sections.length) return <NoConditions />
  return (
    <PageFrame appBar={<AppBar title="筛选" bottom={<ConditionRows />} />} padding={0} paging={dramas}>
      <FilteredDramas badge={(drama) => <DramaBadge drama={drama} className={styles.badge} />} />
    </PageFrame>
  )
})

export default definePage({ bind: () => lazyPut(DramaFilterController), view: DramaFilterPage })
