import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { HtmlView } from '@/x_app_design/markdown/HtmlView'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { TextSkeleton } from '@/x_app_design/state/TextSkeleton'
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
