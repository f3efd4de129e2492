/*
 * Keeps an open chat in step with the engine. One table maps events to handlers, and
 * `listenToEngine` registers them all for a chat, with its signal to end them. The table is shared
 * by all chats and holds no state: the chat is handed to each handler. Several chats can be open
 * at once and hear the same events, so handlers for a conversation, a group or a friend compare
 * IDs before they change anything.
 */
import { showName } from '@/core/messaging/showName'
import { type ImEvents, imEngine } from '@/platform/im_engine'
import { MessageStatus, SessionType } from '@/platform/im_engine/codes'
import type { ConversationInfo, Message } from '@/platform/im_engine/records'
import { onRevoked } from './actions/revoke'
import type { ChatController } from './ChatController'

type Handler<Value> = (chat: ChatController, value: Value) => void

/** What an open chat does when the engine reports something. */
const HANDLERS: { [E in keyof ImEvents]?: Handler<ImEvents[E]> } = {
  syncFinish: ({ messageController, messageList, groupController, people }, { reInstall }) => {
    // The reload isn't awaited: `people.recall` below takes the list as it stands at that moment.
    if (reInstall) void messageController.reload()
    groupController.catchUp()
    void people.recall(messageList.all)
  },

  newConversation: onConversations,
  conversationChanged: onConversations,
  historyCleared: (chat, { conversationID, sendTime }) => {
    // The time goes along because messages written after the clearing have to stay.
    if (conversationID === chat.conversationInfo.conversationID) chat.forgetHistory(sendTime)
  },

  inputStateChanged: ({ inputController }, state) => inputController.onInputStateChanged(state),

  newMessage: onMessage,
  missedMessage: onMessage,
  messagesRead: ({ messageController }, told) => messageController.onRead(told),
  messageRevoked: onRevoked,

  joinedGroupAdded: ofThisGroup((chat, { groupName }) => {
    chat.nickname = groupName
    chat.groupController.enter()
  }),
  joinedGroupDeleted: ofThisGroup(({ inputController }) => inputController.clearInput()),
  groupInfoChanged: ofThisGroup((chat, { groupName }) => {
    chat.nickname = groupName
  }),
  groupMemberAdded: ofThisGroup(({ people }, member) => people.update(member)),
  groupMemberDeleted: ofThisGroup(({ groupController }, member) => groupController.removeMember(member)),
  groupMemberInfoChanged: ofThisGroup(({ groupController }, member) => groupController.updateMember(member)),

  friendInfoChanged: (chat, friend) => {
    // Also keeps group chats out of this, whose title is the group's name.
    if (friend.userID !== chat.conversationInfo.userID) return
    chat.nickname = showName(friend)
    chat.people.update(friend)
  },
  selfInfoUpdated: ({ people, isSingleChat }, me) => {
    // In a group, members show their names from the group, and `groupMemberInfoChanged` tells of those.
    if (isSingleChat) people.update(me)
  },
}

/** Follows the engine until the chat closes. */
export function listenToEngine(chat: ChatController) {
  for (const event of Object.keys(HANDLERS) as (keyof ImEvents)[]) {
    // The cast is needed because TypeScript loses the tie between an event and its value in a loop
    // over the keys.
    const handle = HANDLERS[event] as Handler<unknown>
    imEngine.on(event, (value) => handle(chat, value), chat.signal)
  }
}

/**
 * Lets a handler run only for the chat's own group. It has to stay a function declaration: the
 * table above calls it while the module loads, when a `const` down here would not be set yet.
 */
function ofThisGroup<Value extends { groupID: string }>(handle: Handler<Value>): Handler<Value> {
  return (chat, value) => {
    if (value.groupID === chat.conversationInfo.groupID) handle(chat, value)
  }
}

function onConversations(chat: ChatController, changed: ConversationInfo[]) {
  const info = changed.find(({ conversationID }) => conversationID === chat.conversationInfo.conversationID)
  if (!info) return
  // Read before `conversationInfo` is replaced, or the comparison below would find the new message
  // on both sides.
  const former = chat.conversationInfo.latestMsg
  chat.conversationInfo = info
  const { latestMsg } = info
  if (!latestMsg) return
  // A message without a `seq` was written by this phone itself, such as the line about a call.
  const isNote = latestMsg.status === MessageStatus.sent && latestMsg.seq === 0
  // A conversation is reported for other changes too, with the same latest message; comparing the
  // IDs keeps the note from being received again.
  if (isNote && latestMsg.clientMsgID !== former?.clientMsgID) chat.messageController.receive(latestMsg)
}

function onMessage(chat: ChatController, message: Message) {
  if (!isCurrentChat(chat, message)) return
  chat.messageController.receive(message)
  chat.pinned.receive(message)
}

function isCurrentChat({ conversationInfo: { userID, groupID } }: ChatController, message: Message): boolean {
  if (message.sessionType === SessionType.group) return message.groupID === groupID
  // The peer is whichever side isn't the user: from 1001 to 1002 it is the receiver, from 1002 to
  // 1001 the sender, and both give 1002. So messages from the user's other devices find their chat
  // as well.
  const peer = message.sendID === imEngine.userID ? message.recvID : message.sendID
  return message.sessionType === SessionType.single && peer === userID
}
