import { Forward } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import { imTexts } from '@/design/strings/imTexts'
import { useHeldBack } from '@/platform/navigation'
import type { ChatController } from '../ChatController'
import styles from './SelectionBar.module.css'

/** Replaces the composer while messages are being selected. */
export function SelectionBar({ chat: { selection } }: { chat: ChatController }) {
  useHeldBack(() => selection.exit())
  return (
    <div className={styles.bar}>
      <button type="button" aria-label={imTexts.menuForward} onClick={() => selection.forward()}>
        <Icon of={Forward} size={24} />
      </button>
    </div>
  )
}
