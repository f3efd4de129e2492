/*
 * Edits either a group's name and picture or the user's own nickname in that group; the route's
 * type decides which. What the user has changed is held apart from the stored values and laid over
 * them, so untouched fields follow the group's profile. Saving trims the name, asks first if it is
 * the group's, stores it and closes the page.
 */
import { observable } from 'mobx'
import * as z from 'zod/mini'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { toast } from '@/design/overlay/feedback'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { imTexts } from '@/design/strings/imTexts'
import { MAX_NAME_LENGTH } from '@/modules/im/choosing/create_group/maxNameLength'
import { closeWithout } from '@/modules/im/records/groups/closeWithout'
import type { GroupProfile } from '@/modules/im/records/groups/GroupProfile'
import { groupProfileOf } from '@/modules/im/records/groups/groupProfileOf'
import { openPhotoSheet } from '@/modules/im/views/openPhotoSheet'
import { imEngine } from '@/platform/im_engine'
import { OpenPage, type RouteArgs } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'

/** A group's name and picture, or the user's own name in it. */
export class EditGroupNameController implements Lifecycle {
  /** What the user has typed; null if they haven't changed anything. */
  @observable accessor typed: string | null = null
  /**
   * The picture picked on this page; null while the stored one still applies. Only a group's
   * picture is sent when saving.
   */
  @observable accessor chosenFace: string | null = null
  readonly isOfGroup: boolean
  private readonly group: GroupProfile
  private readonly page = find(OpenPage)
  private isSaving = false

  constructor({ groupID, type }: RouteArgs<'/edit_group_name'>) {
    this.group = groupProfileOf(groupID)
    this.isOfGroup = type === 'groupNickname'
  }

  onInit() {
    // Changing the group's name takes the owner or an administrator, one's own nickname only
    // membership.
    closeWithout(this.isOfGroup ? 'isOwnerOrAdmin' : 'isJoinedGroup', this.group)
    const written = z.nullable(z.string())
    this.page.keep(this, z.object({ typed: written, chosenFace: written }))
  }

  get name() {
    const { groupInfo, myGroupMembersInfo } = this.group
    // Only null falls through to the stored name. For a group called Team, null shows Team, but an
    // emptied field stays empty and doesn't bring Team back.
    return this.typed ?? (this.isOfGroup ? groupInfo?.groupName : myGroupMembersInfo?.nickname) ?? ''
  }

  set name(name) {
    this.typed = name
  }

  get faceURL() {
    const { groupInfo, myGroupMembersInfo } = this.group
    return this.chosenFace ?? (this.isOfGroup ? groupInfo : myGroupMembersInfo)?.faceURL ?? ''
  }

  async selectAvatar() {
    // If the sheet gives no picture, the one chosen before stays.
    this.chosenFace = (await openPhotoSheet()) ?? this.chosenFace
  }

  async save() {
    if (this.isSaving) return
    const name = this.name.trim()
    // Measured after trimming, so spaces at the ends don't count; a name of exactly the maximum
    // passes.
    if (name.length > MAX_NAME_LENGTH) return toast(imTexts.createGroupTips)
    // Set before the question, so a second press is ignored while the dialog is open as well as
    // during saving. The finally block frees it again, also after a refusal or an error.
    this.isSaving = true
    try {
      if (this.isOfGroup && !(await this.confirm())) return
      await whileLoading(() => this.store(name), { look: showRing })
      toast(imTexts.setSuccessfully)
      this.page.close()
    } finally {
      this.isSaving = false
    }
  }

  private confirm() {
    return askToConfirm({ title: '修改昵称', message: imTexts.editGroupTips })
  }

  private store(name: string): Promise<void> {
    const { groupID } = this.group
    // The picture goes along even if only the name was changed; faceURL then yields the stored
    // one.
    if (this.isOfGroup) return imEngine.setGroupInfo({ groupID, groupName: name, faceURL: this.faceURL })
    return imEngine.setGroupMemberInfo({ groupID, userID: imEngine.userID, nickname: name })
  }
}
