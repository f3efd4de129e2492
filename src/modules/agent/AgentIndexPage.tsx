import { definePage } from '@/platform/navigation'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { XDefaultWidget } from '@/x_app_design/state/XDefaultWidget'

function AgentIndexPage() {
  return (
    <PageFrame>
      <XDefaultWidget type="content" hint="即将开放" />
    </PageFrame>
  )
}

export default definePage({ view: AgentIndexPage })
