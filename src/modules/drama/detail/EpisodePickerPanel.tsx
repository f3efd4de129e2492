import { Play, X } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { Icon } from '@/design/icon/Icon'
import { Pager } from '@/design/pager/Pager'
import { TabStrip } from '@/design/tabs/TabStrip'
import { nav } from '@/platform/navigation'
import type { DramaDetailController } from './DramaDetailController'
import styles from './EpisodePickerPanel.module.css'

interface Props {
  drama: DramaDetailController
  onClose: (chosen?: number) => void
}

const TABS = ['简介', '选集']
const RANGE = 30

/** A sheet with the drama's introduction and all its episodes. */
export const EpisodePickerPanel = {
  /** Answers the number of the chosen episode. */
  show: (drama: DramaDetailController) =>
    nav.show<number>((close) => <Panel drama={drama} onClose={close} />, { kind: 'sheet' }),
}

const Panel = observer(function Panel({ drama, onClose }: Props) {
  const [tab, setTab] = useState(0)
  const { episode, list, maxSort } = drama
  return (
    <section className={styles.panel}>
      <header>
        <NetworkPicture src={episode.coverUrl} className={styles.cover} />
        <div>
          <h2>{episode.title}</h2>
          <p>{`已完结  共${list.value?.length || maxSort}集`}</p>
        </div>
        <button type="button" aria-label="关闭" onClick={() => onClose()}>
          <Icon of={X} size={20} />
        </button>
      </header>
      <TabStrip tabs={TABS} index={tab} onTap={setTab} className={styles.tabs}>
        {(title) => title}
      </TabStrip>
      <Pager count={TABS.length} index={tab} onChange={setTab}>
        {(index) =>
          index === 0 ? (
            <p className={styles.introduction}>{episode.introduction || '暂无简介'}</p>
          ) : (
            <Episodes drama={drama} onClose={onClose} />
          )
        }
      </Pager>
    </section>
  )
})

const Episodes = observer(function Episodes({ drama, onClose }: Props) {
  const [range, setRange] = useState(0)
  const { list, currentIndex, watched } = drama
  const episodes = list.value ?? []
  const ranges = Array.from({ length: Math.ceil(episodes.length / RANGE) }, (_, at) => {
    const first = at * RANGE
    return `${first + 1}-${Math.min(episodes.length, first + RANGE)}`
  })
  return (
    <div className={styles.episodes}>
      <TabStrip tabs={ranges} index={range} onTap={setRange} className={styles.ranges}>
        {(label) => label}
      </TabStrip>
      <div className={styles.grid}>
        {episodes.slice(range * RANGE, (range + 1) * RANGE).map(({ id }, at) => {
          const index = range * RANGE + at
          return (
            <button
              key={id}
              type="button"
              aria-current={index === currentIndex}
              data-watched={watched.includes(index) ? '' : undefined}
              onClick={() => {
                drama.turnTo(index)
                onClose(index + 1)
              }}
            >
              {index + 1}
              {index === currentIndex && <Icon of={Play} size={10} filled />}
            </button>
          )
        })}
      </div>
    </div>
  )
})
