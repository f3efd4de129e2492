import { computed } from 'mobx'
import { toast } from '@/design/overlay/feedback'
import type { Conversation } from '@/modules/im/records/conversations/Conversation'
import { ConversationController } from '@/modules/im/records/conversations/ConversationController'
import {
  StillNotifyConfig,
  type StillNotifySwitch,
} from '@/modules/im/records/conversations/StillNotifyConfig'
import { imEngine } from '@/platform/im_engine'
import type { GroupMembersInfo } from '@/platform/im_engine/records'
import { nav, OpenPage, type RouteArgs } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'

const MAX_MEMBERS = 4
const MEMBER_KEYS = [
  'groupID',
  'userID',
  'roleLevel',
  'joinTime',
  'nickname',
  'faceURL',
  'ex',
  'joinSource',
  'operatorUserID',
  'muteEndTime',
  'appManagerLevel',
  'inviterUserID',
]

/** Which messages of a muted group still alert the user. */
export class StillNotifyController implements Lifecycle {
  private readonly conversation: Conversation
  private readonly page = find(OpenPage)

  constructor({ conversationInfo }: RouteArgs<'/group_still_notify'>) {
    this.conversation = find(ConversationController).conversationOf(conversationInfo)
  }

  onInit() {
    this.page.onAnswer('/group_member_list', (members) => {
      if (members.length > 0) return this.follow([...this.members, ...members])
    })
  }

  @computed get config(): StillNotifyConfig {
    return StillNotifyConfig.fromEx(this.conversation.info.ex)
  }

  /** The members whose messages always alert the user. The records are from the day on which they were chosen. */
  get members() {
    return this.config.members
  }

  set(key: StillNotifySwitch, isOn: boolean) {
    return this.conversation.set({ ex: { [key]: isOn } })
  }

  addMembers() {
    const maxSelCount = MAX_MEMBERS - this.members.length
    if (maxSelCount <= 0) return toast(`最多关注${MAX_MEMBERS}个群成员`)
    const excludeUserIDs = [imEngine.userID, ...this.members.map(({ userID }) => userID)]
    const { groupID } = this.conversation.info
    void nav.to('/group_member_list', { groupID, opType: 'followNotify', maxSelCount, excludeUserIDs })
  }

  removeMember({ userID }: GroupMembersInfo) {
    return this.follow(this.members.filter((member) => member.userID !== userID))
  }

  private follow(members: GroupMembersInfo[]) {
    return this.conversation.set({ ex: { stillNotifyMembers: members.map(memberObject) } })
  }
}

/** Other phones read a followed member as the whole record of one, in which no key is missing. */
const memberObject = (member: Record<string, unknown>) =>
  Object.fromEntries(MEMBER_KEYS.map((key) => [key, member[key] ?? null]))
