/*
 * Loads the sent and received friend requests together and publishes them as one list. The first
 * load starts in `onInit`, and each change event of the engine starts another in full. All loads
 * go through `loads`, and an outcome counts only while the page is open. A failed load leaves an
 * earlier list standing, or turns null into an empty list so that the page stops waiting.
 */
import { observableRef } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/app/api/Apis'
import { listUnder } from '@/app/api/records/listUnder'
import { DataSp } from '@/im_common/preferences/DataSp'
import { imEngine } from '@/platform/im_engine'
import { type FriendApplicationInfo, friendApplicationInfoSchema } from '@/platform/im_engine/records'
import { StackEntry } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { Newest } from '@/platform/state/Newest'
import { friendApplicationKey } from './friendApplicationKey'
import { sentReplies } from './sentReplies'

const CHANGES = [
  'friendApplicationAdded',
  'friendApplicationAccepted',
  'friendApplicationRejected',
  'friendApplicationDeleted',
] as const
/**
 * Both calls ask for the first page of 100 only.
 */
const PAGE = { pageNumber: 1, showNumber: 100 }
const Applications = listUnder(['list'], friendApplicationInfoSchema)

/** The friend requests to and from the user. Looking at them marks the received ones as seen. */
export class FriendRequestsLogic implements Lifecycle {
  /** Newest first; null until the first answer. */
  @observableRef accessor applicationList: FriendApplicationInfo[] | null = null

  private readonly page = find(StackEntry)
  private readonly loads = new Newest()

  onInit() {
    for (const change of CHANGES) {
      // `imEngine.on` gives back its undo, which becomes the abort listener: the subscription ends
      // with the page, and no `onClose` is needed.
      this.page.signal.addEventListener(
        'abort',
        imEngine.on(change, () => this.load()),
      )
    }
    void this.load()
  }

  private async load() {
    try {
      const answers = await this.loads.of(
        Promise.all([Apis.imGetSelfFriendApplyList(PAGE), Apis.imGetFriendApplyList(PAGE)]),
      )
      // Without answers, or with the page closed, nothing below may run, as it would change stored
      // keys and replies for a list that isn't shown.
      if (!answers || this.page.isClosed) return
      // The names follow the order of the calls above: the user's own applications first, then
      // those of others.
      const [sent, received] = answers.map((answer) => z.parse(Applications, answer))
      // Only received requests are stored as seen; the sent ones need no attention from the user.
      DataSp.putHaveReadUnHandleFriendApplication(received.map(friendApplicationKey))
      sentReplies.clear()
      // Descending by `createTime`: for 100 and 300 the comparison gives 300 - 100 = 200, so 300
      // comes first.
      this.applicationList = [...sent, ...received].sort((a, b) => b.createTime - a.createTime)
    } catch {
      // The user has been told.
      this.applicationList ??= []
    }
  }
}
