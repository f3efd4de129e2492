import { computed, observable } from 'mobx'
import * as z from 'zod/mini'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { toast } from '@/design/overlay/feedback'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import type { GroupProfile } from '@/modules/im/records/groups/GroupProfile'
import { groupProfileOf } from '@/modules/im/records/groups/groupProfileOf'
import { userProfileOf } from '@/modules/im/records/people/userProfileOf'
import { imEngine } from '@/platform/im_engine'
import { OpenPage, type RouteArgs } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'

/** `edit`: the user may change the announcement. `publish`: they are writing it. */
type AnnouncementMode = 'readOnly' | 'edit' | 'publish'

/** A group's announcement. */
export class AnnouncementController implements Lifecycle {
  readonly group: GroupProfile
  /** What the user has typed; null if nothing yet. */
  @observable accessor typed: string | null = null
  /** Whether the user is writing; null before they decide. Without an announcement, null counts as writing. */
  @observable accessor isWriting: boolean | null = null
  private readonly page = find(OpenPage)

  constructor({ groupID }: RouteArgs<'/group_ac'>) {
    this.group = groupProfileOf(groupID)
  }

  onInit() {
    this.page.keep(this, z.object({ typed: z.nullable(z.string()), isWriting: z.nullable(z.boolean()) }))
  }

  @computed get type(): AnnouncementMode {
    if (!this.group.isOwnerOrAdmin) return 'readOnly'
    return (this.isWriting ?? !this.notification) ? 'publish' : 'edit'
  }

  get text() {
    return (this.type === 'publish' ? this.typed : null) ?? this.notification
  }

  /** Who has published the announcement; null if that isn't known. */
  get publisher() {
    const userID = this.group.groupInfo?.notificationUserID
    return userID ? userProfileOf(userID) : null
  }

  private get notification() {
    return this.group.groupInfo?.notification ?? ''
  }

  write(text: string) {
    this.typed = text
    // The user keeps their text even if somebody else publishes an announcement meanwhile.
    this.isWriting = true
  }

  edit() {
    this.isWriting = true
  }

  async cancel() {
    const goesOn = await askToConfirm({
      title: '退出本次编辑',
      message: '退出后，更改内容将不保存',
      cancelText: '退出',
      confirmText: '继续',
    })
    if (goesOn !== false) return
    this.isWriting = false
    this.typed = null
  }

  async publish() {
    const question = { title: '发布该公告', message: '发布后，通知全部群成员', confirmText: '发布' }
    if (!(await askToConfirm(question))) return
    // The user may have lost the right while writing.
    if (!this.group.isOwnerOrAdmin) return toast('只有群主或者管理员才能修改群公告')
    const notification = this.text.trim()
    if (!notification) return toast('发布内容不能为空')
    if (notification === this.notification) return toast('发布内容不能与上次发布内容相同！')
    await whileLoading(() => imEngine.setGroupInfo({ groupID: this.group.groupID, notification }), {
      look: showRing,
    })
    this.page.close()
  }
}
