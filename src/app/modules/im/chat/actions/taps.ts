import type { Message, UserInfo } from '@/platform/im_engine/records'
import type { ChatLogic } from '../ChatLogic'

/** A tap on a message's body. */
export function parseClickEvent(_chat: ChatLogic, _message: Message) {}

/** A tap on an avatar, a contact card or a name. */
export function viewUserInfo(_chat: ChatLogic, _user: Pick<UserInfo, 'userID' | 'nickname' | 'faceURL'>) {}
