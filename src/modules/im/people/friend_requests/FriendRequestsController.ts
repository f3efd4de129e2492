/*
 * Loads the friend requests sent and received, merges them into one list and reloads it when
 * requests change. Each load while the page is open also records the received ones as seen, and
 * closing the page refreshes the session's record of unseen ones.
 */
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { CallOptions } from '@/api/Http'
import { listUnder } from '@/api/records/listUnder'
import { PagedList } from '@/design/refresh/PagedList'
import { MessagingSession } from '@/modules/im/records/MessagingSession'
import { messagingPreferences } from '@/modules/im/records/messagingPreferences'
import { followFriendRequests } from '@/modules/im/records/requests/followFriendRequests'
import { friendApplicationKey } from '@/modules/im/records/requests/friendApplicationKey'
import { imEngine } from '@/platform/im_engine'
import { type FriendApplicationInfo, friendApplicationInfoSchema } from '@/platform/im_engine/records'
import { OpenPage } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { sentReplies } from './sentReplies'

/**
 * Used for both calls, so one load asks for at most 100 sent and 100 received requests.
 */
const PAGE = { pageNumber: 1, showNumber: 100 }
const Applications = listUnder(['list'], friendApplicationInfoSchema)
/**
 * Throws if the answer doesn't fit the schema, which makes the whole load fail.
 */
const applicationsIn = (answer: unknown) => z.parse(Applications, answer)

/** The friend requests to the user and from the user. Opening the page marks the received ones as seen. */
export class FriendRequestsController implements Lifecycle {
  /** Newest first. All are on one page. */
  readonly applications = new PagedList<FriendApplicationInfo>((_, options) => this.load(options))
  private readonly page = find(OpenPage)
  private readonly unseen = find(MessagingSession).friendApplications

  onInit() {
    const { applications } = this
    const { signal } = this.page
    followFriendRequests(() => applications.reload(), signal)
    // A list that couldn't be loaded without a network is loaded when the network is back.
    imEngine.on('syncFinish', () => applications.state === 'failed' && applications.reload(), signal)
    void applications.reload()
  }

  onClose() {
    void this.unseen.refresh()
  }

  private async load(options: CallOptions) {
    // Both lists are fetched at once, and if either fails, nothing below runs: no request is
    // marked as seen and the replies stay.
    const [sent, received] = await Promise.all([
      Apis.imGetSelfFriendApplyList(PAGE, options).then(applicationsIn),
      Apis.imGetFriendApplyList(PAGE, options).then(applicationsIn),
    ])
    // The page may close while the answers are on their way. Requests that the user never saw must
    // then stay unseen.
    if (!this.page.isClosed)
      messagingPreferences.addSeenFriendApplications(received.map(friendApplicationKey))
    // Cleared only once fresh records are here, since the page prefers these replies to a record's
    // own message.
    sentReplies.clear()
    // Descending by `createTime`: 300 comes before 200, whichever of the two lists each is from.
    const list = [...sent, ...received].sort((a, b) => b.createTime - a.createTime)
    return { list, hasMore: false }
  }
}
