import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { MarkdownView } from '@/design/markdown/MarkdownView'
import { PageFrame } from '@/design/page/PageFrame'
import { TextSkeleton } from '@/design/state/TextSkeleton'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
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
