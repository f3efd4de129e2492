import { MessageCircle } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { SearchBox } from '@/im_common/bar/SearchBox'
import { SessionType } from '@/platform/im_engine/codes'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { XCustomAppBar } from '@/x_app_design/bar/XCustomAppBar'
import { XCustomRadio } from '@/x_app_design/form/XCustomRadio'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { LongList } from '@/x_app_design/refresh/LongList'
import { XTagLabel } from '@/x_app_design/tag/XTagLabel'
import { FriendListLogic } from '../contacts/friend_list/FriendListLogic'
import { ChosenStrip } from '../contacts/views/ChosenStrip'
import { ContactRow } from '../contacts/views/ContactRow'
import { GroupListLogic } from '../groups/group_list/GroupListLogic'
import { ChatForwardLogic, type ForwardTarget, keyOf } from './ChatForwardLogic'
import styles from './ChatForwardPage.module.css'

const ChatForwardPage = observer(function ChatForwardPage() {
  const logic = useController(ChatForwardLogic)
  const list = useRef<HTMLDivElement>(null)
  return (
    <PageFrame
      background="#fff"
      appBar={
        <XCustomAppBar
          title={logic.title}
          actions={<Action logic={logic} />}
          bottom={
            <>
              <div className={styles.search}>
                <SearchBox
                  value={logic.keyword}
                  onChange={(keyword) => {
                    logic.keyword = keyword
                  }}
                />
              </div>
              {logic.checkedList.length > 0 && (
                <ChosenStrip
                  list={list}
                  chosen={logic.checkedList.map((target) => ({ ...faceOf(target), key: keyOf(target) }))}
                  onRemove={(at) => logic.toggleSelected(logic.checkedList[at]!)}
                />
              )}
            </>
          }
        />
      }
      padding={0}
      scrollerRef={list}
    >
      {logic.canShareToWeChat && (
        <ContactRow
          person={{ userID: '', nickname: '微信', faceURL: '' }}
          sign={{ icon: MessageCircle, colour: '#07c160' }}
          leading={logic.isMultiSelect && <span className={styles.noMark} />}
          onPress={() => logic.shareToWeChat()}
        />
      )}
      <LongList items={logic.filteredList}>
        {(target) => <Row key={keyOf(target)} logic={logic} target={target} />}
      </LongList>
    </PageFrame>
  )
})

interface Props {
  logic: ChatForwardLogic
}

const Action = observer(function Action({ logic }: Props) {
  if (!logic.allowMulti) return null
  if (!logic.isMultiSelect)
    return (
      <button
        type="button"
        className={styles.many}
        onClick={() => {
          logic.isMultiSelect = true
        }}
      >
        多选
      </button>
    )
  return (
    <XTagLabel
      background="var(--color-brand)"
      color="#fff"
      className={`${styles.next} ${logic.checkedList.length ? '' : styles.faded}`}
      onPress={() => logic.confirm()}
    >
      下一步
    </XTagLabel>
  )
})

/** Each row watches its own mark. */
const Row = observer(function Row({ logic, target }: Props & { target: ForwardTarget }) {
  const isSelected = logic.isSelected(target)
  return (
    <ContactRow
      person={{ ...target, userID: target.sourceID }}
      isGroup={target.sessionType === SessionType.group}
      isChosen={logic.isMultiSelect ? isSelected : undefined}
      leading={logic.isMultiSelect && <XCustomRadio selected={isSelected} />}
      onPress={() => logic.onTap(target)}
    />
  )
})

const faceOf = ({ nickname, faceURL, sessionType }: ForwardTarget) => ({
  nickname,
  faceURL,
  isGroup: sessionType === SessionType.group,
})

export default definePage<'/chat/forward_select'>({
  bind: (args) => {
    lazyPut(FriendListLogic)
    lazyPut(GroupListLogic)
    lazyPut(ChatForwardLogic, () => new ChatForwardLogic(args))
  },
  view: ChatForwardPage,
})
