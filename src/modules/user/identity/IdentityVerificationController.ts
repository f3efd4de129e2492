import { observable, observableRef } from 'mobx'
import { Apis } from '@/api/Apis'
import { LoginSession } from '@/core/session/LoginSession'
import { PictureUpload } from '@/core/storage/PictureUpload'
import { singleMediaSheet } from '@/design/media/picker/singleMediaSheet'
import { toast } from '@/design/overlay/feedback'
import { cropPicture } from '@/platform/cropper/cropPicture'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { pause } from '@/platform/time/pause'

/** The width of an identity card divided by its height. */
const CARD_RATIO = 856 / 540
const CLOSE_AFTER_MS = 500

/**
 * The pictures of the front and the back of the user's identity card, and the name and number that the server reads on
 * the front.
 */
export class IdentityVerificationController {
  @observableRef accessor front: PictureUpload | null = null
  @observableRef accessor back: PictureUpload | null = null
  @observable accessor username = ''
  @observable accessor idNumber = ''
  private readonly page = find(OpenPage)
  private readonly session = find(LoginSession)

  async takeFront() {
    const card = await this.take('裁剪身份证正面')
    if (!card) return
    // The fields are cleared, so that the name and number of another card don't stand beside this picture.
    this.username = ''
    this.idNumber = ''
    const front = new PictureUpload(card, this.page.signal, async (image) => {
      const { name, idNumber } = await this.read(image)
      if (front !== this.front) return
      this.username = name
      this.idNumber = idNumber
    })
    this.front = front
  }

  async takeBack() {
    const card = await this.take('裁剪身份证反面')
    if (card) this.back = new PictureUpload(card, this.page.signal, (image) => this.read(image))
  }

  async submit() {
    const { front, back, username, idNumber } = this
    if (!back?.url) return toast('请上传身份证反面')
    if (!front?.url) return toast('请上传身份证正面')
    if (!username) return toast('请上传正确的身份证正面')
    await this.page.occupy(async () => {
      await Apis.userInfoUpdatePerson(
        {
          idCardBackImage: back.url,
          idCardFrontImage: front.url,
          username,
          idNumber,
          hasRealName: true,
        },
        { loading: true },
      )
      toast('提交成功')
      void this.session.updateUserInfo()
      await pause(CLOSE_AFTER_MS)
      this.page.close()
    })
  }

  private async take(title: string): Promise<File | undefined> {
    const picture = await singleMediaSheet()
    const card = picture && (await cropPicture(picture, { title, ratio: CARD_RATIO, type: 'image/png' }))
    return this.page.isClosed ? undefined : card
  }

  /** `loading: false`, because the picture itself shows that the server is reading it. */
  private read(image: string) {
    return Apis.userMemberInfoOcr({ image }, { loading: false, signal: this.page.signal })
  }
}
