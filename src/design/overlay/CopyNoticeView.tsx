import { observer } from 'mobx-react-lite'
import styles from './CopyNoticeView.module.css'
import { copyNotice } from './copyNotice'

export const CopyNoticeView = observer(function CopyNoticeView() {
  if (!copyNotice.shown) return null
  return (
    <div
      key={copyNotice.shown}
      className={styles.notice}
      role="status"
      onAnimationEnd={() => copyNotice.dismiss()}
    >
      复制成功
    </div>
  )
})
