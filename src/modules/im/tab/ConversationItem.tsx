import { Trash2 } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { AvatarView } from '@/design/avatar/AvatarView'
import { UnreadCountView } from '@/design/badge/UnreadCountView'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { Icon } from '@/design/icon/Icon'
import { fill } from '@/design/strings/fill'
import { imTexts } from '@/design/strings/imTexts'
import { SwipeRow } from '@/design/swipe/SwipeRow'
import { isRedEnvelopeType } from '@/modules/im/messages/isRedEnvelopeType'
import { imEngine } from '@/platform/im_engine'
import { SessionType } from '@/platform/im_engine/codes'
import { useController } from '@/platform/registry'
import type { ConversationRow } from '../records/conversations/Conversation'
import { ConversationController } from '../records/conversations/ConversationController'
import { FoldedConversations } from '../records/conversations/FoldedConversations'
import styles from './ConversationItem.module.css'
import { conversationTexts } from './conversationTexts'

interface Props {
  row: ConversationRow
  /** Whether the row is on the page of folded chats. There it is paler and doesn't show mentions. */
  isFolded?: boolean
}

export const ConversationItem = observer(function ConversationItem({ row: { info }, isFolded }: Props) {
  const controller = useController(ConversationController)
  const { draftText, unreadCount, latestMsg } = info
  const name = conversationTexts.getShowName(info)
  const atHint = !isFolded && conversationTexts.getConversationAtHint(info)
  const prefixTag = conversationTexts.getPrefixTag(info)
  const content = conversationTexts.getContent(info, imEngine.userID)
  const isRedEnvelope = !draftText && latestMsg && isRedEnvelopeType(latestMsg)

  const askAndRemove = async () => {
    const isSure = await askToConfirm({
      title: '提示',
      message: '确定删除该会话消息吗？',
      confirmText: imTexts.delete,
    })
    if (isSure) await imEngine.deleteConversation(info.conversationID)
  }

  const view = (
    <button
      type="button"
      className={styles.row}
      data-folded={isFolded || undefined}
      onClick={() => controller.toChat({ conversationInfo: info })}
    >
      <AvatarView
        url={info.faceURL}
        nickname={name}
        isGroup={info.conversationType === SessionType.group}
        size={42}
      />
      <span className={styles.name}>{name}</span>
      <time className={styles.time}>{conversationTexts.getTime(info)}</time>
      <span className={styles.text}>
        {draftText && <em className={styles.draft}>[{imTexts.draftText}] </em>}
        {atHint && <em>{atHint} </em>}
        {unreadCount > 0 && <em className={styles.count}>[{fill(imTexts.nPieces, unreadCount)}] </em>}
        {prefixTag && `${prefixTag} `}
        {isRedEnvelope ? <em>{content}</em> : content}
      </span>
      <UnreadCountView count={unreadCount} muted={info.recvMsgOpt !== 0} />
    </button>
  )
  // This row stands for many chats, so it can't be deleted.
  if (info.conversationID === FoldedConversations.ID) return view
  return (
    <SwipeRow
      action={
        <button type="button" className={styles.remove} aria-label={imTexts.delete} onClick={askAndRemove}>
          <Icon of={Trash2} size={22} />
        </button>
      }
    >
      {view}
    </SwipeRow>
  )
})
