/*
 * Shows a strip of dramas under three tabs on the user tab. `DramaStrip` holds the chosen tab and
 * a list for each one. A tap on a title calls `select`, which changes the index and loads that
 * list, and the observing components then draw whatever state it is in. The same index picks the
 * tab title, the text for an empty list and the behaviour of `openFromList`, so these must keep
 * the same order.
 */
import { observer } from 'mobx-react-lite'
import type { Episode } from '@/api/records/drama/Episode'
import { DramaCover } from '@/core/views/drama/DramaCover'
import { DramaHeat } from '@/core/views/drama/DramaHeat'
import { Card } from '@/design/form/Card'
import { FormRow } from '@/design/form/FormRow'
import { EmptyState } from '@/design/state/EmptyState'
import { Skeleton } from '@/design/state/Skeleton'
import { TitleTabs } from '@/design/tabs/TitleTabs'
import { nav } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import { dramaLists, dramaTabTitles, openFromList } from '../drama/dramaLists'
import styles from './DramaCard.module.css'
import { DramaStrip } from './DramaStrip'
import head from './head.module.css'

/** The dramas that the user has watched, collected or liked last, with a link to all of them. */
export const DramaCard = observer(function DramaCard() {
  const strip = useController(DramaStrip)
  return (
    <Card className={styles.card}>
      <div className={head.row}>
        <h2>我的短剧</h2>
        <FormRow value="查看更多" arrow onPress={() => nav.to('/user/drama')} />
      </div>
      <TitleTabs
        underlined
        titles={dramaTabTitles}
        selectedIndex={strip.dramaTabIndex}
        onTap={(index) => strip.select(index)}
      />
      <div className={styles.area}>
        <Dramas strip={strip} />
      </div>
    </Card>
  )
})

/**
 * Observes on its own, so that a loading list redraws the strip without the card around it.
 */
const Dramas = observer(function Dramas({ strip }: { strip: DramaStrip }) {
  const { dramaList } = strip
  const { value, failure } = dramaList
  // A list with dramas is asked for first, so it is shown even if a failure is recorded beside it.
  if (value?.length) {
    return (
      <div className={styles.strip} data-scroll-x="">
        {value.map((drama) => (
          <Drama key={drama.id} drama={drama} tab={strip.dramaTabIndex} />
        ))}
      </div>
    )
  }
  // An empty array is a loaded list with nothing in it, and each tab has its own text for that.
  if (value) return <EmptyState type="content" hint={dramaLists[strip.dramaTabIndex]!.nothing} height={150} />
  // Neither a list nor a failure means that the answer is still to come.
  if (failure === null) return <Skeleton height={160} radius={6} />
  // What remains is a failure without a list. The button loads the shown tab again.
  return (
    <EmptyState type="failed" buttonText="重新加载" onPress={() => void dramaList.reload()} height={220} />
  )
})

/**
 * `tab` tells `openFromList` which of the lists the drama was tapped in.
 */
function Drama({ drama, tab }: { drama: Episode; tab: number }) {
  return (
    <button type="button" className={styles.drama} onClick={() => openFromList(drama, tab)}>
      <DramaCover drama={drama} className={styles.cover}>
        <DramaHeat count={drama.viewCount} />
      </DramaCover>
      <h3>{drama.title}</h3>
    </button>
  )
}
