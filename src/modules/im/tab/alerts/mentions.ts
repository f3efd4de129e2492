import { isEveryone } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'

export const mentionsMe = ({ atTextElem }: Message, me: string): boolean =>
  atTextElem !== undefined && (atTextElem.isAtSelf || atTextElem.atUserList.includes(me))

export const mentionsAll = ({ atTextElem }: Message): boolean =>
  atTextElem?.atUserList.some(isEveryone) ?? false
