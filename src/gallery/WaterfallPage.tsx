import { PageFrame } from '@/design/page/PageFrame'
import { Waterfall } from '@/design/refresh/Waterfall'
import { definePage } from '@/platform/navigation'
import styles from './gallery.module.css'

const TILES = Array.from({ length: 5000 }, (_, at) => ({ at, height: 60 + ((at * 73) % 160) }))

function WaterfallPage() {
  return (
    <PageFrame title="瀑布流" padding={10}>
      <Waterfall items={TILES}>
        {({ at, height }) => (
          <div className={styles.tile} style={{ height }}>
            {at + 1}
          </div>
        )}
      </Waterfall>
    </PageFrame>
  )
}

export default definePage({ view: WaterfallPage })
