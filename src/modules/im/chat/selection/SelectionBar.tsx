import { Forward } from 'lucide-react'
import { useEffect } from 'react'
import { StackEntry } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import { Icon } from '@/x_app_design/icon/Icon'
import { StrRes } from '@/x_app_design/strings/StrRes'
import type { ChatLogic } from '../ChatLogic'
import styles from './SelectionBar.module.css'

/** In the composer's place while messages are picked out. */
export function SelectionBar({ chat: { selection } }: { chat: ChatLogic }) {
  const page = useController(StackEntry)
  useEffect(
    () =>
      page.guardBack(() => {
        selection.exit()
        return false
      }),
    [page, selection],
  )
  return (
    <div className={styles.bar}>
      <button type="button" aria-label={StrRes.menuForward} onClick={() => selection.forward()}>
        <Icon of={Forward} size={24} />
      </button>
    </div>
  )
}
