/*
 * Shows a paged list with pull to refresh and loading of more rows, on made-up data. PageFrame and
 * LongList work on the same PagedList: the frame drives the paging and the list draws the items.
 * The controller asks for the first rows in onInit.
 */
import { observer } from 'mobx-react-lite'
import { PageFrame } from '@/design/page/PageFrame'
import { LongList } from '@/design/refresh/LongList'
import { PagedList } from '@/design/refresh/PagedList'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import styles from './gallery.module.css'

class RefreshController {
  private asked = 0
  readonly rows = new PagedList(
    async (page) => {
      await new Promise((resolve) => setTimeout(resolve, 600))
      // Counts requests, not pages, and carries on across reloads. If four pages load in a row,
      // the request for page 5 fails, and a retry, being the sixth, succeeds.
      if (++this.asked % 5 === 0) throw new Error('Every fifth answer fails')
      // Page 1 gives 1 to 20 and page 4 gives 61 to 80; later pages are empty.
      return page > 4 ? [] : Array.from({ length: 20 }, (_, i) => (page - 1) * 20 + i + 1)
    },
    { size: 20 },
  )

  onInit() {
    void this.rows.reload()
  }
}

/**
 * Must be an observer, as it reads rows.items while rendering and has to draw again when rows
 * arrive.
 */
const RefreshPage = observer(function RefreshPage() {
  const { rows } = useController(RefreshController)
  return (
    <PageFrame title="下拉刷新与加载更多" paging={rows} padding={0}>
      <div data-scroll-x className={styles.strip}>
        {Array.from({ length: 8 }, (_, i) => (
          <div key={i} />
        ))}
      </div>
      <LongList items={rows.items}>
        {(row) => (
          <div key={row} className={styles.row}>
            第 {row} 行
          </div>
        )}
      </LongList>
    </PageFrame>
  )
})

export default definePage({ bind: () => lazyPut(RefreshController), view: RefreshPage })
