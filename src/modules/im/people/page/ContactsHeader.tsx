/*
 * Turns a table of grouped entries into buttons and ends with the heading for the friends that
 * follow. An entry carries its own action and may carry a function that reads a count from the
 * Messaging controller. The component hands the controller to that function while it renders as an
 * observer, so observable state behind a count redraws the rows.
 */
import { BellRing, ChevronRight, QrCode, ScanLine, UserRoundPlus, UsersRound } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { openQrScanner } from '@/core/codes/openQrScanner'
import { Messaging } from '@/core/messaging/Messaging'
import { UnreadCountView } from '@/design/badge/UnreadCountView'
import { Icon } from '@/design/icon/Icon'
import { imTexts } from '@/design/strings/imTexts'
import { nav } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import styles from './ContactsHeader.module.css'

/**
 * The click event also reaches `open`, which ignores it, and whatever `open` returns is dropped.
 */
interface Entry {
  title: string
  icon: Parameters<typeof Icon>[0]['of']
  color: string
  open: () => unknown
  /**
   * Takes the controller as an argument because the table is built without one. Entries that leave
   * it out get no badge at all, while a count of 0 is still passed on to UnreadCountView.
   */
  badge?: (messaging: Messaging) => number
}

/** In groups, with a gap between them. */
const entries = (): Entry[][] => [
  [
    {
      title: imTexts.newFriend,
      icon: UserRoundPlus,
      color: '#ff9f43',
      open: () => nav.to('/friend_requests'),
      badge: (messaging) => messaging.unhandledFriendApplicationCount,
    },
    {
      title: imTexts.newGroupRequest,
      icon: BellRing,
      color: '#7d63e8',
      open: () => nav.to('/group_requests'),
      badge: (messaging) => messaging.unhandledGroupApplicationCount,
    },
  ],
  [{ title: imTexts.myGroup, icon: UsersRound, color: '#19a378', open: () => nav.to('/group_list') }],
  [
    { title: '我的二维码', icon: QrCode, color: '#3d7bfd', open: () => nav.to('/user/qr_code') },
    { title: '扫一扫', icon: ScanLine, color: '#0089ff', open: () => openQrScanner() },
  ],
]

/** The rows above the friends: requests, groups and the like. */
export const ContactsHeader = observer(function ContactsHeader() {
  const messaging = useController(Messaging)
  // Blocks may use their position as key because the table's order is fixed. Within a block the
  // title is the key, so no two entries of a block may share one.
  return (
    <>
      {entries().map((block, at) => (
        <div key={at} className={styles.block}>
          {block.map(({ title, icon, color, open, badge }) => (
            <button key={title} type="button" onClick={open}>
              <span className={styles.icon} style={{ background: color }}>
                <Icon of={icon} size={24} />
              </span>
              <span className={styles.title}>{title}</span>
              {badge && <UnreadCountView count={badge(messaging)} />}
              <Icon of={ChevronRight} size={24} className={styles.arrow} />
            </button>
          ))}
        </div>
      ))}
      <h2 className={styles.friends}>{imTexts.myFriend}</h2>
    </>
  )
})
