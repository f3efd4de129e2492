import { AT_ALL } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'

export const mentionsMe = ({ atTextElem }: Message, me: string): boolean =>
  atTextElem !== undefined && (atTextElem.isAtSelf || atTextElem.atUserList.includes(me))

/** Some devices write "atAllTag" instead of `AT_ALL`. */
export const mentionsAll = ({ atTextElem }: Message): boolean =>
  atTextElem?.atUserList.some((id) => id === AT_ALL || id === 'atAllTag') ?? false
