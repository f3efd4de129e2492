/*
 * Draws the picker over SelectContactsLogic: the rows in a long list, and above them, in the app
 * bar, a strip of the faces chosen so far. Rows and faces both call the logic's `onTap`, and both
 * are drawn from its observable sets, so a tap in one place shows in the other. The page shares
 * its scroller's ref with the strip, which shifts the list when it appears or goes.
 */
import { observer } from 'mobx-react-lite'
import { type RefObject, useLayoutEffect, useRef } from 'react'
import type { SelectContactsArgs } from '@/core/messaging/SelectContacts'
import { AvatarView } from '@/im_common/avatar/AvatarView'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { XCustomAppBar } from '@/x_app_design/bar/XCustomAppBar'
import { XCustomRadio } from '@/x_app_design/form/XCustomRadio'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { LongList } from '@/x_app_design/refresh/LongList'
import { StrRes } from '@/x_app_design/strings/StrRes'
import { XTagLabel } from '@/x_app_design/tag/XTagLabel'
import { FriendListLogic } from '../friend_list/FriendListLogic'
import { ContactRow } from '../views/ContactRow'
import { SelectContactsLogic } from './SelectContactsLogic'
import styles from './SelectContactsPage.module.css'

/** The page's title and the text of its button. */
const texts = (count: number): Record<SelectContactsArgs['action'], [title: string, button: string]> => ({
  createGroup: ['创建群聊', `完成(${count})`],
  addMember: ['选择成员', '确定'],
  remove: ['移出成员', '移除'],
})

const SelectContactsPage = observer(function SelectContactsPage() {
  const logic = useController(SelectContactsLogic)
  const list = useRef<HTMLDivElement>(null)
  // Without the fixed friends, since `checkedList` leaves them out. Only the button for a new
  // group shows the number: three choices give 完成(3).
  const count = logic.checkedList.length
  const [title, button] = texts(count)[logic.action]
  const confirm = (
    <XTagLabel
      background="var(--color-brand)"
      color="#fff"
      className={styles.confirm}
      onPress={() => logic.confirm()}
    >
      {button}
    </XTagLabel>
  )
  return (
    <PageFrame
      appBar={
        <XCustomAppBar
          title={title}
          actions={confirm}
          bottom={count > 0 && <Chosen logic={logic} list={list} />}
        />
      }
      padding={0}
      scrollerRef={list}
    >
      <h2 className={styles.friends}>{StrRes.myFriend}</h2>
      <LongList items={logic.rows}>{(row) => <Row key={row.userID} logic={logic} row={row} />}</LongList>
    </PageFrame>
  )
})

interface Props {
  logic: SelectContactsLogic
}

/** Each row watches its own mark. */
const Row = observer(function Row({ logic, row }: Props & { row: SelectContactsLogic['rows'][number] }) {
  // The row looks chosen in both cases, but the radio is selected by the user's own choice alone;
  // a fixed friend is told apart by its disabled radio.
  const [isFixed, isChecked] = [logic.isDefaultChecked(row), logic.isChecked(row)]
  return (
    <ContactRow
      person={row}
      isChosen={isFixed || isChecked}
      leading={<XCustomRadio selected={isChecked} enabled={!isFixed} />}
      onPress={() => logic.onTap(row)}
    />
  )
})

/** A tap on a face takes it back. */
const Chosen = observer(function Chosen({ logic, list }: Props & { list: RefObject<HTMLElement | null> }) {
  // The strip is mounted while at least one person is chosen, so its effect runs when the first
  // comes and is undone when the last goes, not at each choice between.
  const strip = useRef<HTMLDivElement>(null)
  // The rows stay under the finger while the strip comes and goes above them.
  useLayoutEffect(() => {
    // Measured once and kept for the cleanup, which must scroll back by the same distance when the
    // strip itself is already leaving. A layout effect does this before the browser paints, so no
    // jump is seen.
    const { offsetHeight } = strip.current!
    list.current!.scrollBy(0, offsetHeight)
    // The list may be gone by now if the whole page closes, hence the optional access here and not
    // above.
    return () => list.current?.scrollBy(0, -offsetHeight)
  }, [list])
  return (
    <div ref={strip} className={styles.chosen} data-scroll-x>
      {logic.checkedList.map((row) => (
        <div key={row.userID} ref={reveal} className={styles.face}>
          <AvatarView url={row.faceURL} nickname={row.nickname} size={42} onPress={() => logic.onTap(row)} />
          <XCustomRadio selected size={14} />
        </div>
      ))}
    </div>
  )
})

/**
 * Defined outside the component so that it stays the same function: React calls it when a face is
 * mounted, and with null when it goes. An inline function would be called at every render and
 * scroll the strip each time.
 */
const reveal = (face: HTMLElement | null) =>
  face?.scrollIntoView({ behavior: 'smooth', block: 'nearest', inline: 'nearest' })

export default definePage<'/select_contacts'>({
  bind: (args) => {
    // The constructor of SelectContactsLogic looks up FriendListLogic unless members are removed,
    // so it has to be registered before that logic is built.
    lazyPut(FriendListLogic)
    lazyPut(SelectContactsLogic, () => new SelectContactsLogic(args))
  },
  view: SelectContactsPage,
})
