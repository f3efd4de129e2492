import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { AppBar } from '@/design/bar/AppBar'
import { Pager } from '@/design/pager/Pager'
import { RefreshView } from '@/design/refresh/RefreshView'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { EmptyState } from '@/design/state/EmptyState'
import { TabBar } from '@/design/tabs/TabBar'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { ChipRow } from '../catalogue/ChipRow'
import { DramaRankingListController } from './DramaRankingListController'
import styles from './DramaRankingListPage.module.css'
import laurel from './pictures/laurel.svg'
import { RankedDrama } from './RankedDrama'
import { RANKS } from './ranks'

const TABS = RANKS.map(({ tab }) => tab)

const DramaRankingListPage = observer(function DramaRankingListPage() {
  const controller = useController(DramaRankingListController)
  const { categories, selectedRankIndex, selectedCategoryIndex } = controller
  const select = (index: number) => controller.selectRank(index)
  return (
    <div className={styles.page}>
      <Banner shown={selectedRankIndex} />
      <AppBar title="排行榜" className={styles.bar} />
      <div className={styles.choices}>
        <TabBar labels={TABS} index={selectedRankIndex} onChange={select} />
        <div className={styles.chips}>
          <ChipRow
            choices={categories.value?.map(({ name }, value) => ({ label: name, value })) ?? []}
            chosen={selectedCategoryIndex}
            onTap={(index) => controller.selectCategory(index)}
          />
        </div>
      </div>
      <Pager keeps count={RANKS.length} index={selectedRankIndex} onChange={select}>
        {(rank) => <Board rank={rank} />}
      </Pager>
    </div>
  )
})

/** All banners lie in the same place, so that one can fade into the next. */
const Banner = ({ shown }: { shown: number }) => (
  <>
    {RANKS.map(({ title, subtitle, colours, picture }, at) => (
      <div
        key={title}
        className={styles.banner}
        style={{ '--from': colours[0], '--to': colours[1] }}
        inert={at !== shown}
      >
        <img src={picture} alt="" />
        <h2>
          <img src={laurel} alt="" />
          {title}
          <img src={laurel} alt="" />
        </h2>
        <p>{subtitle}</p>
      </div>
    ))}
  </>
)

const Board = observer(function Board({ rank }: { rank: number }) {
  const controller = useController(DramaRankingListController)
  return (
    // The key starts another category at the top of its list.
    <RefreshView key={controller.categoryIndexes[rank]}>
      <LoadedView
        of={controller.boardOf(rank)}
        waiting={<ActivityIndicator size={28} className={styles.waiting} />}
      >
        {(dramas) =>
          dramas.length > 0 ? (
            <ol className={styles.dramas}>
              {dramas.map((drama, at) => (
                <RankedDrama key={drama.id} drama={drama} rank={at + 1} />
              ))}
            </ol>
          ) : (
            <EmptyState type="content" hint="看看其他吧" />
          )
        }
      </LoadedView>
    </RefreshView>
  )
})

export default definePage({
  bind: () => lazyPut(DramaRankingListController),
  view: DramaRankingListPage,
})
