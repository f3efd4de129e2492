import { observer } from 'mobx-react-lite'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { HtmlView } from '@/x_app_design/markdown/HtmlView'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { HtmlController } from './HtmlController'

const HtmlPage = observer(function HtmlPage() {
  const { content } = useController(HtmlController)
  return (
    <PageFrame title="" padding={15}>
      <HtmlView>{content}</HtmlView>
    </PageFrame>
  )
})

export default definePage<'/common/html'>({
  bind: ({ key }) => lazyPut(HtmlController, () => new HtmlController(key)),
  view: HtmlPage,
})
