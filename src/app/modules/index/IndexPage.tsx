/*
 * Shows one fixed text as the page of the root path.
 */
import { definePage } from '@/platform/navigation'

function IndexPage() {
  return <div>首页</div>
}

export default definePage<'/'>({ view: IndexPage })
