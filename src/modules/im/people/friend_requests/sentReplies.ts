import { observable } from 'mobx'
import { friendApplicationKey } from '@/modules/im/records/requests/friendApplicationKey'
import type { FriendApplicationInfo } from '@/platform/im_engine/records'

const replies = observable.map<string, string>()

/** The user's latest replies since the list was loaded. The list shows them instead of the requests' own texts. */
export const sentReplies = {
  get: (application: FriendApplicationInfo) => replies.get(friendApplicationKey(application)),
  add: (application: FriendApplicationInfo, reply: string) =>
    replies.set(friendApplicationKey(application), reply),
  clear: () => replies.clear(),
}
