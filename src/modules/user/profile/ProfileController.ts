import { observableRef } from 'mobx'
import { Apis } from '@/api/Apis'
import { LoginSession } from '@/core/session/LoginSession'
import { PictureUpload } from '@/core/storage/PictureUpload'
import { chooseGender } from '@/design/dialog/chooseGender'
import { singleMediaSheet } from '@/design/media/picker/singleMediaSheet'
import { cropPicture } from '@/platform/cropper/cropPicture'
import { eachView, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

/** The user's own profile. Their friends and groups learn of a change from the messaging server. */
export class ProfileController {
  /** The picture that the user has just chosen; null if there is none. */
  @observableRef accessor avatar: PictureUpload | null = null
  private readonly page = find(OpenPage)
  private readonly session = find(LoginSession)

  onInit() {
    eachView(this.page, () => this.session.updateUserInfo({ quiet: true }))
  }

  get userInfo() {
    return this.session.userInfo
  }

  async updateAvatar() {
    // While a picture is being sent no other one can be chosen: the older one could be saved after the newer one.
    if (this.avatar?.state === 'sending') return
    const picture = await singleMediaSheet()
    const face =
      picture && (await cropPicture(picture, { title: '裁剪头像', type: 'image/png', maxSide: 1024 }))
    if (!face || this.page.isClosed) return
    this.avatar = new PictureUpload(face, this.page.signal, (avatarUrl) => this.save({ avatarUrl }))
  }

  async updateGender() {
    const gender = await chooseGender()
    if (gender) await this.save({ gender })
  }

  private async save(change: { avatarUrl: string } | { gender: number }) {
    await Apis.userInfoUpdatePerson(change)
    // The change is saved now, even if this phone can't load it.
    await this.session.updateUserInfo({ quiet: true }).catch(() => {})
  }
}
