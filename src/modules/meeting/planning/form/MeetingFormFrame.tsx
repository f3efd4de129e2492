import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Button } from '@/design/button/Button'
import { Cards } from '@/design/form/Cards'
import { PageFrame } from '@/design/page/PageFrame'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { OpenPage } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import type { MeetingForm } from './MeetingForm'
import styles from './MeetingFormFrame.module.css'

interface FrameProps {
  title: string
  /** The form; null if its meeting couldn't be loaded, and there is nothing to save. */
  form: MeetingForm | null
  children: ReactNode
  doneText: string
  onDone: () => void
}

/** The page around the form of a meeting, with its two buttons. */
export const MeetingFormFrame = observer(function MeetingFormFrame(props: FrameProps) {
  const { title, form, children, doneText, onDone } = props
  const page = useController(OpenPage)
  return (
    <PageFrame
      title={title}
      padding={15}
      footer={
        form && (
          <div className={styles.buttons}>
            {form.showMoreOptions ? (
              <Button className={styles.other} data-leaves onClick={() => page.close()}>
                取消
              </Button>
            ) : (
              <Button
                className={styles.other}
                onClick={() => {
                  form.showMoreOptions = true
                }}
              >
                更多设置
              </Button>
            )}
            <Button aria-label={doneText} onClick={onDone}>
              {page.isBusy ? <ActivityIndicator /> : doneText}
            </Button>
          </div>
        )
      }
    >
      <Cards>{children}</Cards>
    </PageFrame>
  )
})
