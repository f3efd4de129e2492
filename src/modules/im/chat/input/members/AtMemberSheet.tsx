/*
 * Draws the sheet on which the user picks whom to mention, and hands the choice to `onClose`.
 * Apart from whether the search bar is open, the state lives in the `AtMembers` passed in; the
 * components are observers, so they redraw as it loads, searches or changes its selection. In
 * single mode a tap on a row closes the sheet with that member. In multi mode taps only toggle,
 * and the done button closes the sheet with the selection.
 */
import { ChevronLeft, Users } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { useRef, useState } from 'react'
import { VList } from 'virtua'
import { EVERYONE } from '@/core/messaging/GroupMemberList'
import { resourceUrls } from '@/core/messaging/resourceUrls'
import { FailedView } from '@/core/views/FailedView'
import { AvatarView } from '@/design/avatar/AvatarView'
import { SearchBox } from '@/design/bar/SearchBox'
import { Radio } from '@/design/form/Radio'
import { Icon } from '@/design/icon/Icon'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { imTexts } from '@/design/strings/imTexts'
import type { GroupMembersInfo } from '@/platform/im_engine/records'
import styles from './AtMemberSheet.module.css'
import type { AtMembers } from './AtMembers'
import type { AtMember } from './showAtMemberSheet'

/**
 * `onClose` without an argument means that nobody was chosen. An empty list is never passed: the
 * done button is there only while somebody is selected.
 */
interface Props {
  members: AtMembers
  onClose: (chosen?: AtMember[]) => void
}

export const AtMemberSheet = observer(function AtMemberSheet({ members, onClose }: Props) {
  const { isLoading, isSearching, hasFailed, offersEveryone, isMultiSelect, selected, shown } = members
  // Kept apart because it is drawn in two places: at the head of the list, and above the failure
  // view, since everyone can be mentioned even if the members didn't load.
  const everyone = (
    <button key={EVERYONE.userID} type="button" className={styles.row} onClick={() => onClose([EVERYONE])}>
      <span className={styles.everyone}>
        <Icon of={Users} />
      </span>
      {EVERYONE.nickname}
    </button>
  )
  // The done button takes the place of the one that leaves multi mode, so the mode can be left
  // only after the last chosen member has been tapped away.
  return (
    <div className={styles.sheet}>
      <header className={styles.header}>
        <button type="button" aria-label="返回" onClick={() => onClose()}>
          <Icon of={ChevronLeft} />
        </button>
        <h1>选择@的人</h1>
        {selected.length > 0 ? (
          <button type="button" className={styles.done} onClick={() => onClose(selected)}>
            完成({selected.length})
          </button>
        ) : (
          <button type="button" onClick={() => members.selectMany(!isMultiSelect)}>
            {isMultiSelect ? imTexts.cancel : '多选'}
          </button>
        )}
      </header>
      <SearchBar members={members} />
      {selected.length > 0 && (
        <div className={styles.selected} data-scroll-x>
          {selected.map((member) => (
            <button key={member.userID} type="button" onClick={() => members.toggle(member)}>
              <AvatarView
                url={resourceUrls.buildAbsoluteUrl(member.faceURL)}
                nickname={member.nickname}
                size={36}
              />
              <Radio selected size={14} />
            </button>
          ))}
        </div>
      )}
      {isLoading || isSearching ? (
        <div className={styles.waiting}>
          <ActivityIndicator />
        </div>
      ) : hasFailed ? (
        <>
          {offersEveryone && everyone}
          <FailedView onRetry={() => members.load()} />
        </>
      ) : (
        <VList className={styles.list} data={offersEveryone ? [EVERYONE, ...shown] : shown}>
          {(member) =>
            member === EVERYONE ? (
              everyone
            ) : (
              <MemberRow key={member.userID} members={members} member={member} onClose={onClose} />
            )
          }
        </VList>
      )}
    </div>
  )
})

const SearchBar = observer(function SearchBar({ members }: { members: AtMembers }) {
  const [isSearchMode, setIsSearchMode] = useState(false)
  const bar = useRef<HTMLDivElement>(null)
  const cancel = () => {
    members.searchFor('')
    setIsSearchMode(false)
    // If the input kept the focus, tapping it again would raise no focus event, and the cancel
    // button would not come back.
    bar.current!.querySelector('input')!.blur()
  }
  // React lets focus events bubble, so the bar hears of the input inside `SearchBox` without a
  // handler there.
  return (
    <div ref={bar} className={styles.search} onFocus={() => setIsSearchMode(true)}>
      <SearchBox value={members.searchText} onChange={(text) => members.searchFor(text)} onClear={cancel} />
      {isSearchMode && (
        // A focused button would open the search again: the bar does that for every focus inside it.
        <button type="button" onMouseDown={(event) => event.preventDefault()} onClick={cancel}>
          {imTexts.cancel}
        </button>
      )}
    </div>
  )
})

interface RowProps extends Props {
  member: GroupMembersInfo
}

/**
 * An observer of its own, so that a row follows the mode and the selection even when the list
 * around it isn't drawn again.
 */
const MemberRow = observer(function MemberRow({ members, member, onClose }: RowProps) {
  const { isMultiSelect } = members
  // In single mode `aria-pressed` is left out, as the row is no toggle then. A member without a
  // nickname is listed by ID.
  return (
    <button
      type="button"
      className={styles.row}
      aria-pressed={isMultiSelect ? members.isSelected(member) : undefined}
      onClick={() => (isMultiSelect ? members.toggle(member) : onClose([member]))}
    >
      {isMultiSelect && <Radio selected={members.isSelected(member)} />}
      <AvatarView url={resourceUrls.buildAbsoluteUrl(member.faceURL)} nickname={member.nickname} />
      <span className={styles.name}>{member.nickname || member.userID}</span>
    </button>
  )
})
