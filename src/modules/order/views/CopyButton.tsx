import { toast } from '@/design/overlay/feedback'
import { clipboard } from '@/platform/clipboard'
import styles from './CopyButton.module.css'

/** Copies `text`, such as an order's number, to the clipboard. */
export function CopyButton({ text, children }: { text: string; children: string }) {
  const copy = async () => {
    await clipboard.write(text)
    toast('复制成功')
  }
  return (
    <button type="button" className={styles.copy} onClick={copy}>
      {children}
    </button>
  )
}
