import { observer } from 'mobx-react-lite'
import { type ReactNode, useRef } from 'react'
import { AppBar } from '@/design/bar/AppBar'
import { SearchBox } from '@/design/bar/SearchBox'
import { Radio } from '@/design/form/Radio'
import { PageFrame } from '@/design/page/PageFrame'
import { LongList } from '@/design/refresh/LongList'
import { ChosenStrip } from '@/modules/im/views/ChosenStrip'
import { ContactRow } from '@/modules/im/views/ContactRow'
import { NotHereYet } from '@/modules/im/views/NotHereYet'
import { SessionType } from '@/platform/im_engine/codes'
import { type ChatTarget, type ChatTargets, keyOf } from './ChatTargets'
import styles from './ChatTargetsFrame.module.css'

interface Props {
  title: string
  targets: ChatTargets
  /** Whether each row has a mark, so that several can be chosen. */
  isMultiSelect: boolean
  onTap: (target: ChatTarget) => void
  /** Stands at the end of the bar. */
  action: ReactNode
  /** Stands above the friends and groups. */
  children?: ReactNode
}

/** A page on which friends and groups can be chosen. */
export const ChatTargetsFrame = observer(function ChatTargetsFrame(props: Props) {
  const { title, targets, action, children } = props
  const list = useRef<HTMLDivElement>(null)
  return (
    <PageFrame
      background="#fff"
      appBar={
        <AppBar
          title={title}
          actions={action}
          bottom={
            <>
              <div className={styles.search}>
                <SearchBox
                  value={targets.keyword}
                  onChange={(keyword) => {
                    targets.keyword = keyword
                  }}
                />
              </div>
              {targets.checkedList.length > 0 && (
                <ChosenStrip
                  list={list}
                  chosen={targets.checkedList.map((target) => ({ ...faceOf(target), key: keyOf(target) }))}
                  onRemove={(at) => targets.toggleSelected(targets.checkedList[at]!)}
                />
              )}
            </>
          }
        />
      }
      padding={0}
      scrollerRef={list}
    >
      {children}
      {targets.isKnown === false && <NotHereYet />}
      <LongList items={targets.filteredList}>
        {(target) => <Row key={keyOf(target)} {...props} target={target} />}
      </LongList>
    </PageFrame>
  )
})

/** A tap draws only this row again, because each row watches its own mark. */
const Row = observer(function Row({ targets, isMultiSelect, onTap, target }: Props & { target: ChatTarget }) {
  const isSelected = targets.isSelected(target)
  return (
    <ContactRow
      person={{ ...target, userID: target.sourceID }}
      isGroup={target.sessionType === SessionType.group}
      isChosen={isMultiSelect ? isSelected : undefined}
      leading={isMultiSelect && <Radio selected={isSelected} />}
      onPress={() => onTap(target)}
    />
  )
})

const faceOf = ({ nickname, faceURL, sessionType }: ChatTarget) => ({
  nickname,
  faceURL,
  isGroup: sessionType === SessionType.group,
})
