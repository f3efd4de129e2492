import { CardSheet } from '@/design/dialog/CardSheet'
import { nav } from '@/platform/navigation'
import styles from './VersionPromptDialog.module.css'

/** Tells what is new in the running version. */
export const VersionPromptDialog = {
  show: (updateContent?: string | null) =>
    nav.show<void>(
      (close) => (
        <CardSheet className={styles.card} onClose={close}>
          <h2>【版本更新公告｜连接彼此，故事新生】</h2>
          <div className={styles.text}>{updateContent || '暂无更新内容'}</div>
        </CardSheet>
      ),
      { kind: 'sheet' },
    ),
}
