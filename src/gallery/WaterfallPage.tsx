import { definePage } from '@/platform/navigation'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { Waterfall } from '@/x_app_design/refresh/Waterfall'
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
