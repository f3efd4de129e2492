import type { LucideIcon } from 'lucide-react'
import { nav } from '@/platform/navigation'
import { XSheet } from '@/x_app_design/dialog/XSheet'
import { Icon } from '@/x_app_design/icon/Icon'
import type { MeetingRoomController } from '../MeetingRoomController'
import styles from './MeetingMoreSheet.module.css'

interface MeetingMoreAction {
  label: string
  icon: LucideIcon
  /** As it is when the sheet opens. */
  colorOf?: (room: MeetingRoomController) => string
  /** Once the sheet has closed. */
  run: (room: MeetingRoomController) => void
}

/** What else can be done in a meeting. */
export const moreActions: MeetingMoreAction[] = []

export async function openMoreSheet(room: MeetingRoomController) {
  const chosen = await nav.show<MeetingMoreAction>(
    (close) => (
      <XSheet title="更多" onClose={close}>
        <div className={styles.grid}>
          {moreActions.map((action) => (
            <button key={action.label} type="button" onClick={() => close(action)}>
              <span style={{ color: action.colorOf?.(room) }}>
                <Icon of={action.icon} size={26} />
              </span>
              <b>{action.label}</b>
            </button>
          ))}
        </div>
      </XSheet>
    ),
    { kind: 'sheet' },
  )
  chosen?.run(room)
}
