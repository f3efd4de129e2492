/*
 * Shows a loaded text together with its waiting, failed and refreshed states. The controller owns
 * a Loaded whose first reload starts in onInit; LoadedView draws its state, and pulling the page
 * down calls reload on the same object.
 */
import { HttpFailure } from '@/api/HttpFailure'
import { LoadedView } from '@/core/views/LoadedView'
import { PageFrame } from '@/design/page/PageFrame'
import { Loaded } from '@/design/refresh/Loaded'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { definePage, OpenPage } from '@/platform/navigation'
import { find, lazyPut, useController } from '@/platform/registry'
import { pause } from '@/platform/time/pause'

const FAILURES = [
  new HttpFailure('unreachable', 3, '网络错误'),
  new HttpFailure('refused', 500, '订单不存在'),
  new HttpFailure('status', 502, '服务器开小差了，请稍后重试'),
]

class LoadedController {
  private tries = 0
  readonly text = new Loaded(async () => {
    await pause(800)
    // Attempts 0, 1 and 2 throw the three failures in order. Attempt 3 reads past the end, gets
    // undefined and returns the text, as do later refreshes, since tries is never reset.
    const failure = FAILURES[this.tries++]
    if (failure) throw failure
    return '内容已经加载，下拉可以刷新。'
  }, find(OpenPage).signal)

  onInit() {
    void this.text.reload()
  }
}

/** Loading fails once for each reason that a page can show, then succeeds. */
function LoadedPage() {
  const { text } = useController(LoadedController)
  return (
    <PageFrame title="加载、失败与重试" onRefresh={() => text.reload()}>
      <LoadedView of={text} waiting={<ListSkeleton rows={3} />}>
        {(content) => <p>{content}</p>}
      </LoadedView>
    </PageFrame>
  )
}

export default definePage({ bind: () => lazyPut(LoadedController), view: LoadedPage })
