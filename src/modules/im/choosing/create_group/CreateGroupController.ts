import { observable, observableRef } from 'mobx'
import * as z from 'zod/mini'
import type { SelectedContact } from '@/core/messaging/SelectContacts'
import { toast } from '@/design/overlay/feedback'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { ConversationController } from '@/modules/im/records/conversations/ConversationController'
import { openPhotoSheet } from '@/modules/im/views/openPhotoSheet'
import { uuid } from '@/platform/device/uuid'
import { ImError, imEngine } from '@/platform/im_engine'
import { ErrorCode } from '@/platform/im_engine/codes'
import { OpenPage, type RouteArgs } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { cantInviteText } from './cantInviteText'
import { MAX_NAME_LENGTH } from './maxNameLength'
import { refusedAmong } from './refusedAmong'

/** If the user gives no name, the group is named after this many members. */
const NAME_GIVERS = 3

/** The form for a new group. */
export class CreateGroupController {
  /** The name as the user has typed it. */
  @observable accessor name = ''
  /** The address of the group's picture; "" if it has none. */
  @observable accessor faceURL = ''
  /** The members who belong to the group in any case come first. */
  @observableRef accessor memberList: SelectedContact[]

  private readonly page = find(OpenPage)
  private readonly conversations = find(ConversationController)
  /** The id of the created group. If only opening it has failed, the next attempt doesn't create another one. */
  private createdID = ''
  /**
   * Without an answer, the group may have been created all the same. The next attempt uses the same id, so that the
   * server doesn't create a second group.
   */
  private callID = uuid()
  private isCreating = false

  constructor(private readonly args: RouteArgs<'/create_group'>) {
    this.memberList = [...args.defaultCheckedList, ...args.checkedList]
  }

  onInit() {
    this.page.keep(this, z.object({ name: z.string(), faceURL: z.string() }))
  }

  get groupName() {
    const nicknames = this.memberList.slice(0, NAME_GIVERS).map(({ nickname }) => nickname)
    return this.name.trim() || nicknames.filter(Boolean).join('、')
  }

  async selectAvatar() {
    this.faceURL = (await openPhotoSheet()) ?? this.faceURL
  }

  async completeCreation() {
    if (this.isCreating) return
    if (!this.groupName) return toast('群名称不能为空')
    if (this.groupName.length > MAX_NAME_LENGTH) return toast('群名称不能超过15个字')
    this.isCreating = true
    try {
      // Whoever was chosen can't be invited: the two have a chat of their own.
      if (this.memberList.length < 2) {
        const [chosen] = this.args.checkedList
        return await this.conversations.toChat({ userID: chosen?.userID })
      }
      this.createdID ||= await whileLoading(() => this.create(), { look: showRing })
      // A user who has left the page finds the new group among their conversations.
      if (this.page.isClosed) return
      await this.conversations.toChat({ groupID: this.createdID })
    } catch (error) {
      const refused = refusedAmong(this.memberList, error)
      if (!refused.length) throw error
      // The next attempt leaves these people out.
      this.memberList = this.memberList.filter((member) => !refused.includes(member))
      toast(`${cantInviteText(refused)}，已从名单中移除`)
    } finally {
      this.isCreating = false
    }
  }

  private async create(): Promise<string> {
    const { groupName, faceURL, memberList } = this
    const memberUserIDs = memberList.map(({ userID }) => userID).filter((id) => id !== imEngine.userID)
    const groupInfo = { groupName, faceURL }
    try {
      return (await imEngine.createGroup({ groupInfo, memberUserIDs, callID: this.callID })).groupID
    } catch (error) {
      const isRefused = !(error instanceof ImError && error.code === ErrorCode.noLink)
      if (isRefused) this.callID = uuid()
      throw error
    }
  }
}
