import { observable } from 'mobx'
import { friendApplicationKey } from '@/modules/im/records/requests/friendApplicationKey'
import type { FriendApplicationInfo } from '@/platform/im_engine/records'

const replies = observable.map<string, string>()

/** The user's latest reply to each request since the list was loaded: the list shows it in place of the request. */
export const sentReplies = {
  get: (application: FriendApplicationInfo) => replies.get(friendApplicationKey(application)),
  add: (application: FriendApplicationInfo, reply: string) =>
    replies.set(friendApplicationKey(application), reply),
  clear: () => replies.clear(),
}
