import { observer } from 'mobx-react-lite'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { XGradientButton } from '@/x_app_design/button/XGradientButton'
import { XTextArea } from '@/x_app_design/form/XTextArea'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { FeedbackController } from './FeedbackController'
import styles from './FeedbackPage.module.css'

const FeedbackPage = observer(function FeedbackPage() {
  const controller = useController(FeedbackController)
  return (
    <PageFrame
      title="意见反馈"
      padding={15}
      footer={<XGradientButton onPress={() => controller.submitFeedback()}>提交反馈</XGradientButton>}
    >
      <XTextArea
        className={styles.field}
        value={controller.content}
        placeholder="请输入，您的意见或反馈对我们至关重要～"
        onChange={(text) => {
          controller.content = text
        }}
      />
    </PageFrame>
  )
})

export default definePage<'/common/feedback'>({
  bind: () => lazyPut(FeedbackController),
  view: FeedbackPage,
})
