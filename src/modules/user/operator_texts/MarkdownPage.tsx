import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { MarkdownView } from '@/x_app_design/markdown/MarkdownView'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { TextSkeleton } from '@/x_app_design/state/TextSkeleton'
import { MarkdownController } from './MarkdownController'

const MarkdownPage = observer(function MarkdownPage() {
  const { title, content } = useController(MarkdownController)
  return (
    <PageFrame title={title} padding={15}>
      <LoadedView of={content} waiting={<TextSkeleton />}>
        {(text) => <MarkdownView>{text}</MarkdownView>}
      </LoadedView>
    </PageFrame>
  )
})

export default definePage<'/common/markdown'>({
  bind: ({ title, key }) => lazyPut(MarkdownController, () => new MarkdownController(title, key)),
  view: MarkdownPage,
})
