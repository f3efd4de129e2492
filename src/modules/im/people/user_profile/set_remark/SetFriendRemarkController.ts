import { observable } from 'mobx'
import * as z from 'zod/mini'
import { toast } from '@/design/overlay/feedback'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { imTexts } from '@/design/strings/imTexts'
import type { UserProfile } from '@/modules/im/records/people/UserProfile'
import { userProfileOf } from '@/modules/im/records/people/userProfileOf'
import { imEngine } from '@/platform/im_engine'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

/** The form for the user's own name for a friend. */
export class SetFriendRemarkController {
  /** What the user has typed; null if they haven't changed anything. */
  @observable accessor typed: string | null = null
  private readonly friend: UserProfile
  private readonly page = find(OpenPage)
  private isSaving = false

  constructor(userID: string) {
    this.friend = userProfileOf(userID)
  }

  onInit() {
    this.page.keep(this, z.object({ typed: z.string() }))
  }

  get text() {
    return this.typed ?? this.friend.remark
  }

  set text(text) {
    this.typed = text
  }

  async save() {
    if (this.isSaving) return
    this.isSaving = true
    const remark = this.text.trim()
    try {
      await whileLoading(() => imEngine.setFriendRemark({ userID: this.friend.userID, remark }), {
        look: showRing,
      })
      toast(imTexts.saveSuccessfully)
      this.page.close(remark)
    } catch (error) {
      console.warn('Saving a remark:', error)
      toast(imTexts.saveFailed)
    } finally {
      this.isSaving = false
    }
  }
}
