import { observable, observableRef } from 'mobx'
import { Apis } from '@/api/Apis'
import { imEngine } from '@/platform/im_engine'
import type { GroupInfo, GroupMembersInfo } from '@/platform/im_engine/records'
import { nav, type RouteArgs, StackEntry } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { Helper } from '@/x_app_design/overlay/Helper'
import { ConversationLogic } from '../../conversation/ConversationLogic'

const CHANGES = ['joinedGroupAdded', 'joinedGroupDeleted', 'groupInfoChanged'] as const
const SHOWN_MEMBERS = 10

/** One group, for members and for those who may become it. */
export class GroupProfilePanelLogic implements Lifecycle {
  /** null until it is known, as the next one. */
  @observable accessor isJoined: boolean | null = null
  @observableRef accessor groupInfo: GroupInfo | null = null
  /** The first ones. */
  @observableRef accessor memberList: GroupMembersInfo[] = []

  private readonly page = find(StackEntry)
  private readonly conversations = find(ConversationLogic)
  private isEntering = false

  constructor(private readonly args: RouteArgs<'/group_profile_panel'>) {}

  get groupID() {
    return this.args.groupID
  }

  onInit() {
    for (const change of CHANGES) {
      const onChange = ({ groupID }: GroupInfo) => {
        if (groupID === this.groupID) this.load()
      }
      imEngine.on(change, onChange, this.page.signal)
    }
    this.load()
  }

  /** What can't be read stays as it was. */
  private load() {
    const { groupID } = this
    const show = <T>(reading: Promise<T>, apply: (answer: T) => void) =>
      reading.then(apply).catch((error) => console.warn('Reading a group:', error))
    show(imEngine.isJoinedGroup(groupID), (isJoined) => {
      this.isJoined = isJoined
    })
    show(imEngine.getGroupsInfo([groupID]), ([groupInfo]) => {
      this.groupInfo = groupInfo ?? this.groupInfo
    })
    show(imEngine.getGroupMemberList({ groupID, filter: 0, offset: 0, count: SHOWN_MEMBERS }), (members) => {
      this.memberList = members
    })
  }

  /** Opens the group's chat, or asks to be let in. */
  async enterGroup() {
    const { groupID } = this
    if (this.isEntering) return
    this.isEntering = true
    try {
      if (this.isJoined) return await this.conversations.toChat({ groupID })
      if (await this.isBlocked()) return Helper.toast('您已被该群拉黑，无法申请加入')
      if (!this.page.isClosed) void nav.to('/send_verification_application', this.args)
    } finally {
      this.isEntering = false
    }
  }

  /** Without an answer he may try: the group itself lets nobody in whom it has blocked. */
  private isBlocked(): Promise<boolean> {
    return Apis.imGroupInBlack({ groupID: this.groupID, userID: imEngine.userID }).catch(() => false)
  }
}
