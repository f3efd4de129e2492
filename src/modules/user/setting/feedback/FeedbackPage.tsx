/*
 * Draws the feedback form: a text area bound to the controller's `content` and a button that
 * submits it. The component is an observer, so the field empties by itself when the controller
 * clears `content` after a successful submission.
 */
import { observer } from 'mobx-react-lite'
import { GradientButton } from '@/design/button/GradientButton'
import { TextArea } from '@/design/form/TextArea'
import { PageFrame } from '@/design/page/PageFrame'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { FeedbackController } from './FeedbackController'
import styles from './FeedbackPage.module.css'

const FeedbackPage = observer(function FeedbackPage() {
  const controller = useController(FeedbackController)
  return (
    <PageFrame
      title="意见反馈"
      padding={15}
      footer={<GradientButton onPress={() => controller.submitFeedback()}>提交反馈</GradientButton>}
    >
      <TextArea
        className={styles.field}
        value={controller.content}
        placeholder="请输入，您的意见或反馈对我们至关重要～"
        onChange={(text) => {
          // Stored on every change, so `submitFeedback` reads exactly what the field shows.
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
