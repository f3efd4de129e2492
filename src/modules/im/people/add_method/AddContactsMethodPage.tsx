/*
 * Lists three ways to extend one's contacts: search for a person, create a group, or search for a
 * group. Both searches open the same page and differ only in `searchType`; creating a group starts
 * its own flow. The page holds no state, so it is defined without a controller.
 */
import { ChevronRight, MessageCirclePlus, UserRoundPlus, UsersRound } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { imTexts } from '@/design/strings/imTexts'
import { startCreateGroup } from '@/modules/im/choosing/create_group/startCreateGroup'
import { imEngine } from '@/platform/im_engine'
import { definePage, nav } from '@/platform/navigation'
import styles from './AddContactsMethodPage.module.css'

/**
 * A function and not a constant, so the texts are read at each render and not once when the module
 * loads.
 */
const ways = () => [
  {
    title: imTexts.addFriend,
    hint: '通过手机号搜索添加',
    icon: UserRoundPlus,
    open: () => nav.to('/add_contacts_by_search', { searchType: 'user' }),
  },
  {
    title: imTexts.createGroup,
    hint: '创建群聊，全面使用云笺',
    icon: MessageCirclePlus,
    // The new group starts with the user in it. `userInfo` is read at the tap and must be there by
    // then, as the `!` only quiets the type checker.
    open: () => startCreateGroup([imEngine.userInfo!]),
  },
  {
    title: imTexts.addGroup,
    hint: imTexts.addGroupHint,
    icon: UsersRound,
    open: () => nav.to('/add_contacts_by_search', { searchType: 'group' }),
  },
]

/** The ways to find new people and groups. */
function AddContactsMethodPage() {
  return (
    <PageFrame title={imTexts.add} padding={[10, 0, 0, 0]}>
      {ways().map(({ title, hint, icon, open }) => (
        <button key={title} type="button" className={styles.way} onClick={open}>
          <Icon of={icon} size={28} className={styles.icon} />
          <span>
            <b>{title}</b>
            <small>{hint}</small>
          </span>
          <Icon of={ChevronRight} size={24} className={styles.arrow} />
        </button>
      ))}
    </PageFrame>
  )
}

export default definePage({ view: AddContactsMethodPage })
