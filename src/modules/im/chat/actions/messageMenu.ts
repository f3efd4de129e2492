import {
  Captions,
  Copy,
  Download,
  Forward,
  Gem,
  ListChecks,
  MessageSquareQuote,
  Pin,
  SmilePlus,
  Star,
  Trash2,
  Undo2,
} from 'lucide-react'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import type { MenuItem } from '@/design/popup_menu/MenuItems'
import { imTexts } from '@/design/strings/imTexts'
import { copy } from '@/design/text/copy'
import { addMessageToFavorites } from '@/modules/im/kept/favorites/addMessageToFavorites'
import { keepSticker } from '@/modules/im/kept/stickers/keepSticker'
import { noticeText } from '@/modules/im/messages/noticeText'
import { imEngine } from '@/platform/im_engine'
import { ContentType, FIRST_NOTICE, MessageStatus } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import type { ChatController } from '../ChatController'
import { forwardMessages } from './forwardMessages'
import { revokeMessage } from './revoke'
import { isMedia, saveMedia } from './saveMedia'

interface Action {
  text: string
  icon: MenuItem['icon']
  /** The action needs a message that has arrived. It waits while the message is being sent. */
  needsSent?: boolean
  isOffered(chat: ChatController, message: Message): boolean
  run(chat: ChatController, message: Message): void
}

const ACTIONS: Action[] = [
  {
    text: '添加',
    icon: SmilePlus,
    isOffered: (_, { faceElem }) => !!faceElem?.data,
    run: (_, message) => keepSticker(message),
  },
  { text: '撤销', icon: Undo2, needsSent: true, isOffered: mayRevoke, run: revokeMessage },
  {
    text: '置顶',
    icon: Pin,
    needsSent: true,
    isOffered: (chat, message) => message.contentType === ContentType.text && mayFeature(chat, message),
    run: ({ pinned }, message) => pinned.setGroupPinnedFromMessage(message),
  },
  {
    text: '加精',
    icon: Gem,
    needsSent: true,
    isOffered: mayFeature,
    run: ({ featured }, message) => featured.featureOnServer(message),
  },
  {
    get text() {
      return imTexts.menuForward
    },
    icon: Forward,
    // A message that is still being sent can be forwarded too: it may arrive while the user chooses the receivers.
    isOffered: (_, { status }) => status !== MessageStatus.failed,
    run: (chat, message) => forwardMessages(chat, [message]),
  },
  { text: '删除', icon: Trash2, isOffered: () => true, run: askToDelete },
  {
    text: '复制',
    icon: Copy,
    isOffered: (_, message) => textOf(message) !== '',
    run: (_, message) => copy(textOf(message)),
  },
  {
    text: '保存',
    icon: Download,
    needsSent: true,
    isOffered: (_, message) => isMedia(message),
    run: (_, message) => saveMedia(message),
  },
  { text: '引用', icon: MessageSquareQuote, isOffered: mayQuote, run: quote },
  {
    text: '收藏',
    icon: Star,
    needsSent: true,
    isOffered: (_, message) => isPlain(message),
    run: (_, message) => addMessageToFavorites(message),
  },
  {
    text: '多选',
    icon: ListChecks,
    isOffered: () => true,
    run: ({ selection }, message) => selection.enter(message),
  },
  {
    text: '转文字',
    icon: Captions,
    needsSent: true,
    isOffered: (_, { contentType }) => contentType === ContentType.voice,
    run: ({ voiceText }, message) => voiceText.convertToText(message),
  },
]

/** The actions that a long press on a message offers. */
export const messageMenu = (chat: ChatController, message: Message): MenuItem[] =>
  ACTIONS.filter(
    ({ needsSent, isOffered }) =>
      !(needsSent && message.status === MessageStatus.failed) && isOffered(chat, message),
  ).map(({ text, icon, needsSent, run }) => ({
    text,
    icon,
    async onTap() {
      const current = needsSent ? await chat.sending.whenSent(message) : message
      if (current) run(chat, current)
    },
  }))

/** Whether the user may take a message back, by the same rules as the server's. */
function mayRevoke({ isGroupChat, groupController }: ChatController, { sendID, contentType }: Message) {
  if (contentType >= FIRST_NOTICE || groupController.isInvalidGroup) return false
  if (sendID === imEngine.userID) return true
  if (!isGroupChat || !groupController.isAdminOrOwner) return false
  return groupController.isOwner || !groupController.ownerAndAdmin.some(({ userID }) => userID === sendID)
}

/** Deletes a message on this device only, after asking. */
async function askToDelete(chat: ChatController, { clientMsgID }: Message) {
  const { messageList, inputController } = chat
  const isSure = await askToConfirm({
    message: '是否删除该消息？',
    confirmText: '删除',
    confirmColor: 'var(--color-error)',
  })
  if (!isSure) return
  // It goes from the screen when it is gone from the store: a reload in between would bring it back.
  await imEngine.deleteMessage(clientMsgID)
  inputController.textsOnTheirWay.remove(clientMsgID)
  messageList.remove(clientMsgID)
}

/** The text that can be copied from a message; "" if there is none. */
function textOf(message: Message): string {
  const { contentType, textElem, quoteElem } = message
  if (contentType === ContentType.announcement) return noticeText(message, imEngine.userID) ?? ''
  return textElem?.content ?? quoteElem?.text ?? ''
}

/** Only a group's owner and administrators may feature a message or put it on top. */
function mayFeature({ isGroupChat, groupController }: ChatController, { contentType }: Message) {
  const isManager = isGroupChat && groupController.isAdminOrOwner && !groupController.isInvalidGroup
  return isManager && contentType <= ContentType.atText
}

const CARDS: number[] = [ContentType.card, ContentType.custom, ContentType.face]

/** Whether a message is something that a person has written, recorded or sent, not a card, a sticker or a notice. */
const isPlain = ({ contentType }: Message) => contentType < FIRST_NOTICE && !CARDS.includes(contentType)

/** Only people who can write in this chat can quote. */
function mayQuote({ groupController }: ChatController, message: Message) {
  return !groupController.isInvalidGroup && !groupController.isMute && isPlain(message)
}

function quote(chat: ChatController, message: Message) {
  chat.quoteMsg = message
  chat.inputController.field.focus()
}
