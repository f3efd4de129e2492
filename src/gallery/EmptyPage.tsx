import { definePage } from '@/platform/navigation'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { ListSkeleton } from '@/x_app_design/state/ListSkeleton'
import { type DefaultWidgetType, XDefaultWidget } from '@/x_app_design/state/XDefaultWidget'

const TYPES: DefaultWidgetType[] = ['content', 'order', 'product', 'data', 'imChatHistory']

function EmptyPage() {
  return (
    <PageFrame title="空状态与占位">
      {TYPES.map((type) => (
        <XDefaultWidget key={type} type={type} height={250} />
      ))}
      <XDefaultWidget type="order" height={320} onPress={() => {}} />
      <ListSkeleton rows={3} />
    </PageFrame>
  )
}

export default definePage({ view: EmptyPage })
