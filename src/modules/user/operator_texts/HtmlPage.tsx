import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { HtmlView } from '@/design/markdown/HtmlView'
import { PageFrame } from '@/design/page/PageFrame'
import { TextSkeleton } from '@/design/state/TextSkeleton'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { HtmlController } from './HtmlController'

const HtmlPage = observer(function HtmlPage() {
  const { content } = useController(HtmlController)
  return (
    <PageFrame title="" padding={15}>
      <LoadedView of={content} waiting={<TextSkeleton />}>
        {(text) => <HtmlView>{text}</HtmlView>}
      </LoadedView>
    </PageFrame>
  )
})

export default definePage<'/common/html'>({
  bind: ({ key }) => lazyPut(HtmlController, () => new HtmlController(key)),
  view: HtmlPage,
})
