import { computed } from 'mobx'
import { tryAgainText } from '@/core/failures/tryAgainText'
import { toast } from '@/design/overlay/feedback'
import { type ListPage, PagedList } from '@/design/refresh/PagedList'
import { MessagingSession } from '@/modules/im/records/MessagingSession'
import { messagingPreferences } from '@/modules/im/records/messagingPreferences'
import { followGroupRequests } from '@/modules/im/records/requests/followGroupRequests'
import { groupApplicationKey } from '@/modules/im/records/requests/groupApplicationKey'
import { imEngine } from '@/platform/im_engine'
import { JoinSource } from '@/platform/im_engine/codes'
import type { Applications } from '@/platform/im_engine/operations'
import type { GroupApplicationInfo } from '@/platform/im_engine/records'
import { nav, OpenPage } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'

/** The size of a page, for received requests and for sent ones. */
const PAGE_SIZE = 10

/** Other people's requests to join the user's groups, which opening the page marks as seen, and the user's own. */
export class GroupRequestsController implements Lifecycle {
  readonly applications = new PagedList<GroupApplicationInfo>((page) => this.loadPage(page), {
    idOf: groupApplicationKey,
  })
  /** The names of the people who have invited somebody: by user id, and by group and user id for names in a group. */
  private readonly inviters = new Map<string, string>()
  private readonly page = find(OpenPage)
  private readonly unseen = find(MessagingSession).groupApplications

  @computed private get received() {
    return this.applications.items.filter((application) => !this.isSent(application))
  }

  @computed private get sent() {
    return this.applications.items.filter(this.isSent)
  }

  /** If all requests fit on one page, the received ones come first. Otherwise the newest come first. */
  @computed get applicationList(): GroupApplicationInfo[] {
    const isOnePage = Math.max(this.received.length, this.sent.length) <= PAGE_SIZE
    return isOnePage
      ? [...this.received, ...this.sent]
      : [...this.applications.items].sort((a, b) => b.reqTime - a.reqTime)
  }

  onInit() {
    const { signal } = this.page
    const onChange = (application?: GroupApplicationInfo) => {
      if (application) this.update(application)
      void this.load()
    }
    followGroupRequests(onChange, signal)
    // A list that couldn't be loaded without a network is loaded when the network is back.
    imEngine.on('syncFinish', () => this.applications.state === 'failed' && this.load(), signal)
    void this.load()
  }

  onClose() {
    void this.unseen.refresh()
  }

  isSent({ userID }: GroupApplicationInfo) {
    return userID === imEngine.userID
  }

  isInvite({ joinSource, inviterUserID }: GroupApplicationInfo) {
    return joinSource === JoinSource.invited && inviterUserID !== ''
  }

  getInviterNickname({ groupID, inviterUserID }: GroupApplicationInfo): string {
    return this.inviters.get(`${groupID} ${inviterUserID}`) || this.inviters.get(inviterUserID) || '-'
  }

  handle(applicationInfo: GroupApplicationInfo) {
    const inviterNickname = this.getInviterNickname(applicationInfo)
    return nav.to('/process_group_requests', { applicationInfo, inviterNickname })
  }

  private async load() {
    const isDone = await this.applications.reload()
    // A user who has left the page or signed out needn't be told of the failure.
    if (!isDone && !this.page.isClosed && imEngine.userID) toast(tryAgainText)
  }

  /** Shows the result of a request at once, before the list has been loaded again. */
  private update(application: GroupApplicationInfo) {
    const { items } = this.applications
    const key = groupApplicationKey(application)
    const at = items.findIndex((item) => groupApplicationKey(item) === key)
    if (at >= 0) items[at] = application
  }

  private async loadPage(page: number): Promise<ListPage<GroupApplicationInfo>> {
    const read = page === 1 ? readAnew : readOn
    const [received, sent] = await Promise.all([
      read((wanted) => imEngine.getGroupApplicationListAsRecipient(wanted), this.received),
      read((wanted) => imEngine.getGroupApplicationListAsApplicant(wanted), this.sent),
    ])
    if (!this.page.isClosed)
      messagingPreferences.addSeenGroupApplications(received.list.map(groupApplicationKey))
    const list = [...received.list, ...sent.list]
    await this.loadInviters(list.filter(this.isInvite))
    return { list, hasMore: received.hasMore || sent.hasMore }
  }

  private async loadInviters(invitations: GroupApplicationInfo[]) {
    const userIDList = [...new Set(invitations.map(({ inviterUserID }) => inviterUserID))]
    if (!userIDList.length) return
    const groupIDs = [...new Set(invitations.map(({ groupID }) => groupID))]
    const [users, ...members] = await Promise.all([
      imEngine.getUsersInfo(userIDList),
      ...groupIDs.map((groupID) => imEngine.getGroupMembersInfo({ groupID, userIDList })),
    ])
    for (const { userID, nickname } of users) this.inviters.set(userID, nickname)
    for (const { groupID, userID, nickname } of members.flat()) {
      this.inviters.set(`${groupID} ${userID}`, nickname)
    }
  }
}

type Ask = (wanted: Applications) => Promise<GroupApplicationInfo[]>

/** The next page of one side: the requests to the user, or those from the user. */
async function readOn(ask: Ask, shown: GroupApplicationInfo[]) {
  const list = await ask({ handleResults: [], offset: shown.length, count: PAGE_SIZE })
  return { list, hasMore: list.length === PAGE_SIZE }
}

/**
 * Reads one side again, down to the oldest request that is shown, however many new ones have come since. Its place is
 * found by its time: the request itself may be gone, because somebody who asks again gets a new one at the top.
 */
async function readAnew(ask: Ask, shown: GroupApplicationInfo[]) {
  const oldest = shown.at(-1)?.reqTime ?? Number.POSITIVE_INFINITY
  const pages = Math.floor(shown.length / PAGE_SIZE) + 1
  for (let count = pages * PAGE_SIZE; ; count += PAGE_SIZE) {
    const list = await ask({ handleResults: [], offset: 0, count })
    if (list.length < count) return { list, hasMore: false }
    const end = list.filter(({ reqTime }) => reqTime >= oldest).length
    if (end < count) return { list: list.slice(0, Math.max(end, PAGE_SIZE)), hasMore: true }
  }
}
