import type { Message, UserInfo } from '@/platform/im_engine/records'
import type { ChatLogic } from '../ChatLogic'

/** A tap on a message's body. */
export function parseClickEvent(_chat: ChatLogic, _message: Message) {}

/** A tap on an avatar, a contact card or a name. */
export function viewUserInfo(_chat: ChatLogic, _user: Pick<UserInfo, 'userID' | 'nickname' | 'faceURL'>) {}

/** A tap on the card of a gift, a red envelope or a mini-program. */
export function tapTransferGift(_chat: ChatLogic, _message: Message) {}
export function tapRedEnvelope(_chat: ChatLogic, _message: Message) {}
export function tapAppletShare(_chat: ChatLogic, _message: Message) {}
